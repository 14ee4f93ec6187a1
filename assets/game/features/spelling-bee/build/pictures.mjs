// The pictures of the bee's questions. The server hands them out.

import { pictured, picturedList } from '#build/words/pictured.mjs';

export { build, packages } from '#build/pictures.mjs';

export const folder = 'content/Glyphora';

export const jobs = () =>
    pictured().map(({ icon }) => ({ name: `bee-${icon}`, icon, origin: picturedList, pixels: 360 }));
