// For each of our other games an icon, and a page that says how to start it. The server hands them out.

import fs from 'node:fs';
import path from 'node:path';
import { iconOf, iconPackage } from '#build/lib/icons.mjs';
import { saveWebp, webpPackages } from '#build/lib/webp.mjs';

export const folder = 'content/network_games';
export const packages = [iconPackage, ...webpPackages];

/**
 * The name in small letters becomes the file name, here and in icons.mjs. The icon must exist in
 * the icon package, or the build fails. The sky runs from its light centre to its deep edge.
 */
export const siblings = [
    { name: 'Pellicot', icon: 'chestnut', sky: ['#FFD890', '#D9772E'] },
    { name: 'Ushermoor', icon: 'crescent-moon', sky: ['#4A7CC4', '#141E52'] },
    { name: 'Orrinsby', icon: 'glowing-star', sky: ['#C88CE0', '#4E2E8E'] },
    { name: 'Thistlewane', icon: 'deciduous-tree', sky: ['#BCEAF0', '#2E9A9A'] },
];

/**
 * NAME and FILE are filled in by page, in capitals and only at their first occurrence, so each
 * text must hold each of them once. The keys serve as lang attributes.
 */
const howToStart = {
    en: 'is on your computer already. Close the game, write NAME into FILE, and start it again.',
    es: 'ya está en tu ordenador. Cierra el juego, escribe NAME en FILE y vuelve a iniciarlo.',
    fr: 'est déjà sur ton ordinateur. Ferme le jeu, écris NAME dans FILE, puis relance-le.',
    de: 'ist schon auf deinem Computer. Beende das Spiel, schreibe NAME in FILE und starte es neu.',
};

export async function build(outputFolder) {
    const { Resvg } = await import('@resvg/resvg-js');
    for (const { name, icon, sky } of siblings) {
        const file = path.join(outputFolder, name.toLowerCase());
        // Takes the icon's body alone, since paint puts it into a drawing of its own.
        const picture = new Resvg(paint((await iconOf(icon)).body, sky), { font: { loadSystemFonts: false } });
        await saveWebp(`${file}.webp`, picture.render());
        fs.writeFileSync(`${file}.html`, page(name));
    }
}

function paint(figure, [light, deep]) {
    // Twelve wedges, 30 degrees apart. Each reaches 396 from the centre, beyond the tile's corners
    // at 362, so the clip path hides their ends.
    const rays = Array.from({ length: 12 }, (_, i) =>
        `<path d="M256 256 L216 -140 H296 Z" fill="#FFF" opacity="0.13" transform="rotate(${i * 30} 256 256)"/>`);
    // A figure of 32 units, scaled by 11, spans 80 to 432 and sits in the middle. The frame is
    // inset by half its stroke, so its outer edge meets the tile's, with the radius 106 + 6 = 112.
    return `<svg xmlns="http://www.w3.org/2000/svg" width="512" height="512">
        <radialGradient id="sky" r="0.72"><stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/>
        </radialGradient>
        <clipPath id="tile"><rect width="512" height="512" rx="112"/></clipPath>
        <g clip-path="url(#tile)"><rect width="512" height="512" fill="url(#sky)"/>${rays.join('')}</g>
        <rect x="6" y="6" width="500" height="500" rx="106" fill="none" stroke="#FFF6DC" stroke-width="12"/>
        <g transform="translate(80 80) scale(11)">${figure}</g>
    </svg>`;
}

function page(name) {
    const lines = Object.entries(howToStart).map(([language, text]) => `<p lang="${language}"><b>${name}</b> ` +
        text.replace('NAME', `<code>${name}</code>`)
            .replace('FILE', '<code>assets/game/perGameConfigs/currentGame.txt</code>') + '</p>');
    // The picture's address is relative and in small letters, as build names the file, so page and
    // picture must stay in one folder.
    return `<!doctype html>
<meta charset="utf-8">
<title>${name}</title>
<body style="max-width: 36em; margin: 3em auto; font: 18px/1.5 sans-serif; color: #3A2412; background: #FFF6DC">
<img src="${name.toLowerCase()}.webp" width="160" alt="">
<h1>${name}</h1>
${lines.join('\n')}
`;
}
