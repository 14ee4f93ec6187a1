// The icon package's drawings. Its one file would fill 200 MB of every thread, so each drawing gets a file of its own.

import fs from 'node:fs';
import path from 'node:path';
import { cached } from './cache.mjs';
import { fingerprint, read, readOr } from './sources.mjs';

export const iconPackage = '@iconify-json/fluent-emoji';

let unpacked;

/** An icon's `body` with its `width` and `height`, or nothing when the package doesn't have it. */
export async function iconOf(name) {
    const { folder } = await (unpacked ??= cached(fingerprint(['build/lib/icons.mjs'], [iconPackage]), unpack));
    const drawing = readOr(path.join(folder, `${name}.json`), '');
    return drawing && JSON.parse(drawing);
}

/** The icon as a picture of its own. */
export function svgOf({ body, width, height }) {
    return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${body}</svg>`;
}

function unpack(folder) {
    const { icons, aliases, width, height } = JSON.parse(read(`node_modules/${iconPackage}/icons.json`));
    for (const name of Object.keys({ ...icons, ...aliases })) {
        const drawing = { width, height, ...icons[name] ?? icons[aliases[name].parent] };
        fs.writeFileSync(path.join(folder, `${name}.json`), JSON.stringify(drawing));
    }
}
