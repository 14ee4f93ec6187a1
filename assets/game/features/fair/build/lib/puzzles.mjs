// What the steps of the fair's word games share.

import fs from 'node:fs';
import path from 'node:path';
import { read } from '#build/lib/sources.mjs';
import { folderOf } from './themes.mjs';

/** The lines of a hand-written list, without remarks. */
export const linesOf = file => read(file).split('\n').filter(line => line && !line.startsWith('#'));

/** Writes a file of a game's folder, or of a language's within it. What isn't text is written as JSON. */
export function writeData(outputFolder, language, name, content) {
    const file = path.join(outputFolder, folderOf(language), name);
    fs.mkdirSync(path.dirname(file), { recursive: true });
    fs.writeFileSync(file, typeof content === 'string' ? content : JSON.stringify(content));
}

/** Fails the build with all that is wrong. What is falsy is no flaw. */
export function prove(source, flaws) {
    const found = flaws.filter(Boolean);
    if (found.length > 0)
        throw new Error(found.map(flaw => `${source}: ${flaw}.`).join('\n'));
}

export const repeatsIn = list => list.filter((item, i) => list.indexOf(item) < i);
