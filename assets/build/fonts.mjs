// The game's letters. fonts.json lists for each weight the files to look through for a letter, best first.

import fs from 'node:fs';
import path from 'node:path';
import { inflateSync } from 'node:zlib';

export const packages = [
    '@fontsource/baloo-2', '@fontsource/noto-sans', '@fontsource/noto-sans-hebrew', '@fontsource/noto-sans-arabic',
    '@fontsource/noto-sans-math', '@fontsource/noto-sans-symbols-2', '@fontsource/noto-color-emoji',
];

const packagesFolder = path.join(import.meta.dirname, '../node_modules/@fontsource');
const weights = [600, 700, 800];

const perWeight = {
    'baloo-2': ['latin', 'latin-ext', 'vietnamese'],
    'noto-sans': ['latin', 'latin-ext', 'vietnamese', 'greek', 'greek-ext', 'cyrillic', 'cyrillic-ext', 'devanagari'],
    'noto-sans-hebrew': ['hebrew'],
    'noto-sans-arabic': ['arabic'],
};

const shared = {
    'noto-color-emoji': ['emoji'],
    'noto-sans-symbols-2': ['symbols', 'math'],
    'noto-sans-math': ['latin'], // arrows
};

export function build(outputFolder) {
    const add = (family, part, weight) => {
        const name = `${family}-${part}-${weight}`;
        const packed = fs.readFileSync(path.join(packagesFolder, family, 'files', `${name}-normal.woff`));
        fs.writeFileSync(path.join(outputFolder, `${name}.ttf`), unpack(packed));
        return `${name}.ttf`;
    };
    const addAll = (families, weight) =>
        Object.entries(families).flatMap(([family, parts]) => parts.map(part => add(family, part, weight)));

    const everywhere = addAll(shared, 400);
    const list = Object.fromEntries(weights.map(weight => [weight, [...addAll(perWeight, weight), ...everywhere]]));
    fs.writeFileSync(path.join(outputFolder, 'fonts.json'), JSON.stringify(list, null, 2) + '\n');
}

/**
 * Turns a .woff into the plain font it holds, which opens in no time and which the shaper can read too.
 * The emoji come both as layers and as SVG; we draw the layers.
 */
function unpack(woff) {
    const tables = Array.from({ length: woff.readUInt16BE(12) }, (_, i) => {
        const at = 44 + i * 20;
        const [offset, packed, size, checksum] = [4, 8, 12, 16].map(field => woff.readUInt32BE(at + field));
        const data = woff.subarray(offset, offset + packed);
        return { tag: woff.toString('latin1', at, at + 4), checksum, data: packed < size ? inflateSync(data) : data };
    }).filter(table => table.tag !== 'SVG ');

    const power = Math.floor(Math.log2(tables.length));
    const head = Buffer.alloc(12 + tables.length * 16);
    head.writeUInt32BE(woff.readUInt32BE(4), 0);
    head.writeUInt16BE(tables.length, 4);
    head.writeUInt16BE(16 << power, 6);
    head.writeUInt16BE(power, 8);
    head.writeUInt16BE(16 * (tables.length - (1 << power)), 10);

    const parts = [head];
    let end = head.length;
    tables.forEach(({ tag, checksum, data }, i) => {
        const at = 12 + i * 16;
        head.write(tag, at, 'latin1');
        head.writeUInt32BE(checksum, at + 4);
        head.writeUInt32BE(end, at + 8);
        head.writeUInt32BE(data.length, at + 12);

        const gap = -data.length & 3; // tables begin at multiples of four
        parts.push(data, Buffer.alloc(gap));
        end += data.length + gap;
    });
    return Buffer.concat(parts);
}
