// The chapter backgrounds of Ushermoor's four styles: a ring of standing stones on the moor, in each style's light.

import path from 'node:path';
import { saveWebp, webpPackages } from '#build/lib/webp.mjs';

export const folder = 'content';
export const packages = webpPackages;

const [width, height] = [720, 280];

/** The sky from above to the horizon, and the hills from far to near. */
const lights = {
    moonlit: { sky: ['#0C1640', '#24468A', '#6A9CC4'], hills: ['#4470A8', '#284A84', '#14285A'], stars: 60 },
    dawn: { sky: ['#54509E', '#D48CC0', '#FFDCC0'], hills: ['#B486C0', '#7C5AA4', '#46347A'], stars: 14 },
    mist: { sky: ['#3C78A4', '#94C8D4', '#F6ECD8'], hills: ['#9CC4CC', '#5A94A8', '#285E7A'], stars: 0 },
    golden: { sky: ['#1C7480', '#84C4B0', '#FFD890'], hills: ['#D8B060', '#A87C38', '#5E4A22'], stars: 0 },
};

/**
 * Upper edges from far to near, in the order of a style's `hills`. Each must run from x 0 to 720,
 * because `hill` closes the shape straight down from its end.
 */
const ridges = [
    'M0 196 C90 160 170 176 260 196 S470 168 560 182 S680 172 720 166',
    'M0 214 C80 196 190 204 300 226 S560 196 720 214',
    'M0 252 C110 232 240 250 360 256 S610 232 720 246',
];

/** Where each stands, how high it is, and how far it leans. */
const stones = [[52, 78, -5], [116, 104, 2], [182, 66, 6], [540, 62, -6], [604, 98, -1], [670, 80, 5]];

/**
 * The name finds the style's light in `lights` and also becomes part of the file's name.
 */
export const jobs = () => Object.keys(lights).map(name => ({ name }));

export async function build(outputFolder, { name }) {
    const { Resvg } = await import('@resvg/resvg-js');
    // Zoom 2 doubles the drawing to 1440 by 560 pixels.
    const options = { fitTo: { mode: 'zoom', value: 2 }, font: { loadSystemFonts: false } };
    await saveWebp(path.join(outputFolder, `moor-${name}.webp`), new Resvg(paint(lights[name]), options).render());
}

/**
 * The order makes the depth: the glow lies over the far hill but behind the middle one, and the
 * near hill hides the feet of the stones.
 */
function paint({ sky, hills, stars }) {
    // The three colours sit at 0, 0.36 and 0.72, so the last one fills the sky from about y 202
    // down, mostly behind the hills.
    const stops = sky.map((colour, i) => `<stop offset="${i * 0.36}" stop-color="${colour}"/>`);
    const hill = i => `<path d="${ridges[i]} V${height} H0 Z" fill="${hills[i]}"/>`;
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
        <linearGradient id="sky" x2="0" y2="1">${stops.join('')}</linearGradient>
        <linearGradient id="stone"><stop stop-color="${hills[2]}"/><stop offset="1" stop-color="${hills[1]}"/>
        </linearGradient>
        <radialGradient id="glow"><stop stop-color="#FFF6C8" stop-opacity="0.9"/>
            <stop offset="1" stop-color="#FFF6C8" stop-opacity="0"/></radialGradient>
        <rect width="${width}" height="${height}" fill="url(#sky)"/>
        ${Array.from({ length: stars }, (_, i) => star(i + 1)).join('')}
        ${hill(0)}<circle cx="360" cy="140" r="230" fill="url(#glow)"/>${hill(1)}
        ${stones.map(stone).join('')}${hill(2)}
    </svg>`;
}

/**
 * Counted from 1, since 0 would put a star right in the corner.
 */
function star(number) {
    // Keeps the fractions of growing squares, which scatter the stars without a visible pattern
    // and alike in each build. Star 1 stands at x 544 and y 91; star 2 has 4 × 0.7549 = 3.0196, so
    // its x is 14.
    const [x, y, size] = [0.7549, 0.5698, 0.318].map(step => number * number * step % 1);
    // Stars stay above y 160 and fade towards the horizon, from full white to an opacity of about
    // 0.3.
    return `<circle cx="${x * width}" cy="${y * 160}" r="${0.6 + size * 1.2}" fill="#FFF" opacity="${1 - y * 0.7}"/>`;
}

/**
 * Drawn upwards from its foot, so heights are negative: a stone of 78 has its top at -78 and its
 * shoulders at -64 and -60. The width stays the same, whatever the height. It leans around its
 * foot, to the right if `lean` is positive, and the foot at y 256 lies below the near ridge.
 */
function stone([x, tall, lean]) {
    return `<path transform="translate(${x} 256) rotate(${lean})" fill="url(#stone)"
        stroke="#FFF6C8" stroke-opacity="0.3"
        d="M-21 0 L-17 ${14 - tall} Q-12 ${-tall} 2 ${-tall} Q14 ${2 - tall} 17 ${18 - tall} L22 0 Z"/>`;
}
