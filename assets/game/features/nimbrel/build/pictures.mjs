// The pictures on Nimbrel's tiles. A tile is never larger than 140 units, so half the usual size is enough.

import { read, refuseDoubles } from '#build/lib/sources.mjs';

export { build, packages } from '#build/pictures.mjs';

export const folder = 'pictures/nimbrel';

const list = 'game/features/nimbrel/sets.txt';

export function jobs() {
    const pictures = read(list).trim().split('\n').flatMap((line, i) =>
        line.split(': ')[1].split(' ').map(icon => ({ name: icon, icon, origin: `${list}:${i + 1}`, pixels: 256 })));
    refuseDoubles('picture', pictures);
    return pictures;
}
