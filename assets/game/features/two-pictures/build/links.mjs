// The named pictures are rendered already. They get a second name beside those of pictures.mjs.

import { pictured, picturedList } from '#build/words/pictured.mjs';
import { renderingOf } from '../../fair/build/lib/pictures.mjs';

export const files = () => pictured().map(({ icon }) =>
    ({ name: `minigames/emoji/${icon}.webp`, same: renderingOf(icon), origin: picturedList }));
