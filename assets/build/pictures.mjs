// Pictures from the icon package, 512 pixels square. Each pictures.json gives their names in the game and the package.

import path from 'node:path';
import { iconOf, iconPackage, svgOf } from './lib/icons.mjs';
import { everywhere, read, refuseDoubles } from './lib/sources.mjs';
import { saveWebp, webpPackages } from './lib/webp.mjs';

export const packages = [iconPackage, ...webpPackages];

export function jobs(lists = everywhere('pictures.json')) {
    const pictures = lists.flatMap(readList);
    refuseDoubles('picture', pictures);
    return pictures;
}

export async function build(outputFolder, { name, icon, origin, pixels = 512 }) {
    const drawing = await iconOf(icon);
    if (!drawing)
        throw new Error(`${origin}: "${name}" asks for "${icon}", which ${iconPackage} does not have.`);

    const { Resvg } = await import('@resvg/resvg-js');
    const options = { fitTo: { mode: 'width', value: pixels }, font: { loadSystemFonts: false } };
    await saveWebp(path.join(outputFolder, `${name}.webp`), new Resvg(svgOf(drawing), options).render());
}

/** Line by line, as JSON.parse would quietly keep the last of two names. */
function readList(file) {
    return read(file).split('\n').flatMap((line, i) => {
        const pair = /"([^"]+)"\s*:\s*"([^"]+)"/g;
        if (/[^\s{},]/.test(line.replace(pair, '')))
            throw new Error(`${file}:${i + 1} is not written as "name": "icon".`);
        return [...line.matchAll(pair)].map(([, name, icon]) => ({ name, icon, origin: `${file}:${i + 1}` }));
    });
}
