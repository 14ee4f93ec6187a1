// Pictures from the icon package, 512 pixels square. game/pictures.json gives their names in the game and the package.

import fs from 'node:fs';
import path from 'node:path';
import { renderAsync } from '@resvg/resvg-js';

export const sources = ['game/pictures.json'];
export const packages = ['@iconify-json/fluent-emoji', '@resvg/resvg-js'];

const options = { fitTo: { mode: 'width', value: 512 }, font: { loadSystemFonts: false } };

export async function build(outputFolder) {
    const list = read('../game/pictures.json');
    const { icons, aliases, width, height } = read('../node_modules/@iconify-json/fluent-emoji/icons.json');

    await Promise.all(Object.entries(list).map(async ([name, icon]) => {
        const drawing = icons[icon] ?? icons[aliases?.[icon]?.parent];
        if (!drawing)
            throw new Error(`game/pictures.json: "${name}" asks for "${icon}", which the package does not have.`);

        const box = `0 0 ${drawing.width ?? width} ${drawing.height ?? height}`;
        const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box}">${drawing.body}</svg>`;
        const picture = await renderAsync(svg, options);

        const file = path.join(outputFolder, `${name}.png`);
        fs.mkdirSync(path.dirname(file), { recursive: true });
        fs.writeFileSync(file, picture.asPng());
    }));
}

function read(file) {
    return JSON.parse(fs.readFileSync(path.join(import.meta.dirname, file), 'utf8'));
}
