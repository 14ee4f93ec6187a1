// A banner of the coin rush that isn't built into the game: coins rain on the orchard at harvest time.
import path from 'node:path';
import { saveWebp, webpPackages } from '#build/lib/webp.mjs';

export const folder = 'content/klv/store';
export const packages = webpPackages;

const [width, height] = [860, 210];

/** Where each stands, and how high it is. */
const trees = [[70, 120], [170, 84], [690, 88], [790, 124]];

export async function build(outputFolder) {
    // Imported here, so that reading this module's `folder` and `packages` doesn't run this
    // import.
    const { Resvg } = await import('@resvg/resvg-js');
    // Zoom 2 doubles the drawing's 860 by 210 to 1720 by 420 pixels. It has no text, so it needs
    // no system fonts.
    const options = { fitTo: { mode: 'zoom', value: 2 }, font: { loadSystemFonts: false } };
    await saveWebp(path.join(outputFolder, 'rush-harvest.webp'), new Resvg(paint(), options).render());
}

/**
 * What comes later covers what came before: the near hill hides the feet of the trees, and the
 * heap lies over the falling coins.
 */
function paint() {
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
        <radialGradient id="sky" cy="0.8" r="0.75"><stop stop-color="#FFF3BE"/><stop offset="1" stop-color="#E8703C"/>
        </radialGradient>
        <linearGradient id="gold" x1="1" x2="0" y2="1"><stop stop-color="#FFE88C"/>
            <stop offset="1" stop-color="#EE9F22"/></linearGradient>
        <rect width="${width}" height="${height}" fill="url(#sky)"/>
        ${Array.from({ length: 12 }, (_, i) => ray(i * 15)).join('')}
        <path d="M0 160 C140 120 260 170 430 160 S720 120 860 156 V210 H0 Z" fill="#C9A045"/>
        ${trees.map(tree).join('')}
        <path d="M0 190 C200 160 660 160 860 190 V210 H0 Z" fill="#7C8A34"/>
        ${Array.from({ length: 14 }, (_, i) => rain(i + 1)).join('')}
        ${heap().join('')}
    </svg>`;
}

/**
 * A wedge with its tip behind the heap, about 7 degrees wide. Twelve of them, 15 degrees apart,
 * turn from -86 to 79 and leave gaps about as wide as themselves.
 */
const ray = angle => `<path transform="translate(430 180) rotate(${angle - 86})" d="M0 0 L-36 -560 H36 Z"
    fill="#FFF" opacity="0.2"/>`;

/**
 * Drawn about 100 units high with its foot at the origin, so a height of 120 becomes a scale of
 * 1.2 and the foot stays at y 182.
 */
const tree = ([x, tall]) => `<g transform="translate(${x} 182) scale(${tall / 100})">
    <rect x="-6" y="-44" width="12" height="46" rx="4" fill="#6B3C1C"/>
    <circle cx="-20" cy="-54" r="26" fill="#A8401E"/><circle cx="20" cy="-56" r="27" fill="#D0642A"/>
    <circle cy="-76" r="30" fill="#C25424"/><circle cx="10" cy="-82" r="17" fill="#E88A38"/></g>`;

/**
 * Drawn with a radius of 1, so that the rim and star grow with the coin. `flat` narrows it before
 * `tilt` turns it; below 1, it looks turned away.
 */
const coin = (x, y, radius, tilt = 0, flat = 1) =>
    `<g transform="translate(${x} ${y}) rotate(${tilt}) scale(${radius * flat} ${radius})">
        <circle r="1" fill="url(#gold)" stroke="#A8640E" stroke-width="0.09"/>
        <circle r="0.72" fill="none" stroke="#C98218" stroke-width="0.07"/>
        <path d="M0 -0.5 L0.15 -0.17 L0.5 -0.14 L0.23 0.1 L0.31 0.44 L0 0.26 L-0.31 0.44 L-0.23 0.1 L-0.5 -0.14
            L-0.15 -0.17 Z" fill="#FFF6CC"/></g>`;

function rain(number) {
    const side = number % 2 === 0 ? 1 : -1;
    // Fractions that look random but are the same in each build. Coin 1 gets 0.618 and 0.37: it
    // falls on the left at x 345 and y 77, with a radius of 15.
    const [y, size] = [0.618, 0.37].map(step => number * step % 1);
    return coin(430 + side * (70 + number * 15), 20 + y * 92, 12 + size * 8, number * 47, 0.5 + size / 2);
}

/**
 * Rows of two to six coins, each centred on x 430: the first has coins at 411 and 449, the last
 * runs from 335 to 525. They are 52 wide but 38 apart, so they overlap, and lower rows cover
 * higher ones.
 */
const heap = () => [2, 3, 4, 5, 6].flatMap((coins, row) => Array.from({ length: coins }, (_, i) =>
    coin(430 + (i - (coins - 1) / 2) * 38, 66 + row * 24, 26, i * 31)));
