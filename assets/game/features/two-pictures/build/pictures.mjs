// Renders the keys' pictures, but for those that pictured.txt has: the game takes them from the bee's.

import { pictured } from '#build/words/pictured.mjs';
import { iconsByKey, keyList } from './lib/riddles.mjs';

export { build, packages } from '#build/pictures.mjs';

export const folder = 'minigames/emoji';

export function jobs() {
    const rendered = new Set(pictured().map(({ icon }) => icon));
    return [...new Set(iconsByKey().values())].filter(icon => !rendered.has(icon))
        .map(icon => ({ name: icon, icon, origin: keyList, pixels: 360 }));
}
