// Memory's themes, and its levels: three pairs at first and ten in the end, with a life for each pair.

import fs from 'node:fs';
import path from 'node:path';
import { folderOf, languages, themeSources, themesOf } from '../../fair/build/lib/themes.mjs';

export const folder = 'minigames/WordMemory';

/** The levels at which one more pair comes. */
const steps = [3, 10, 25, 50, 100, 200, 350];

export const jobs = () => languages.map(language => ({ language, sources: themeSources(language) }));

export async function build(outputFolder, { language }) {
    const into = path.join(outputFolder, folderOf(language));
    const write = (name, value) => fs.writeFileSync(path.join(into, `${name}.json`), JSON.stringify(value));
    fs.mkdirSync(into, { recursive: true });

    write('word_categories', Object.fromEntries((await themesOf(language)).map(({ title, words }) => [title, words])));
    if (language === 'en') {
        write('WordMemory_levels', Array.from({ length: 600 }, (_, level) => {
            const pairs = 3 + steps.filter(step => step <= level).length;
            return { Level: level, Lives: pairs, Pairs: pairs };
        }));
    }
}
