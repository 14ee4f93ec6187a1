// The pictures that players piece together. Easel paints them with the orchard's painters and a few of its own; the
// animals and things in them are figures from an icon package.

import fs from 'node:fs';
import path from 'node:path';
import { program } from './lib/dotnet.mjs';
import { filesIn, read } from './lib/sources.mjs';

const figurePackage = '@iconify-json/noto';
const painters = ['Basics/Brush.cs', 'Basics/Geometry.cs', 'Basics/Gradient.cs', 'Basics/Palette.cs',
    'Basics/Shapes.cs', 'Orchard', 'Prizes/Sparkle.cs'].map(name => `../src/Client/Ui/Painters/${name}`);

export const folder = '';
export const packages = [figurePackage, '@resvg/resvg-js'];
export const sources = ['build/Easel', ...painters];

export async function build(outputFolder) {
    const figures = path.join(outputFolder, 'figures');
    const [paint] = await Promise.all([program('build/Easel/Easel.csproj', painters), drawFigures(figures)]);
    await paint(figures, outputFolder);
    fs.rmSync(figures, { recursive: true });
}

/** Every figure that a painting names. */
async function drawFigures(into) {
    const { renderAsync } = await import('@resvg/resvg-js');
    const { icons, width, height } = JSON.parse(read(`node_modules/${figurePackage}/icons.json`));
    const code = filesIn('build/Easel').map(read).join('');
    const named = [...code.matchAll(/"([a-z-]+)"/g)].map(([, name]) => name);
    const box = `0 0 ${width} ${height}`;
    const options = { fitTo: { mode: 'width', value: 768 }, font: { loadSystemFonts: false } };

    fs.mkdirSync(into);
    await Promise.all([...new Set(named)].filter(name => icons[name]).map(async name => {
        const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box}">${icons[name].body}</svg>`;
        fs.writeFileSync(path.join(into, `${name}.png`), (await renderAsync(svg, options)).asPng());
    }));
}
