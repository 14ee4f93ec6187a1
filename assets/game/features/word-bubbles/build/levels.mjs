// The bubbles' themes, and the rows of a visit: from 4 fragments with 6 seconds each to 15 with 3.

import fs from 'node:fs';
import path from 'node:path';
import { byLength, folderOf, languages, themeSources, themesOf } from '../../fair/build/lib/themes.mjs';

export const folder = 'minigames/WordBubbles';

const rows = 600;

export const jobs = () => languages.map(language => ({ language, sources: themeSources(language) }));

export async function build(outputFolder, { language }) {
    const into = path.join(outputFolder, folderOf(language));
    const write = (name, lines) => fs.writeFileSync(path.join(into, `${name}.csv`), lines.join('\n'));
    fs.mkdirSync(into, { recursive: true });

    const themes = (await themesOf(language))
        .map(theme => [theme.title, ...byLength(theme).map(group => group.join('-'))].join(','));
    write('TavroCategoriesCategories', ['Category,3,4,5,6,7,8', ...themes]);
    if (language === 'en')
        write('WordBubblesLevelData', ['Level,Time,Fragments', '0,&,4', ...Array.from({ length: rows - 1 }, row)]);
}

/** Every visit begins anew, so it grows quickly at first. */
function row(_, index) {
    const part = index / (rows - 2);
    const fragments = Math.round(4 + 11 * part ** 0.45);
    return `${index + 1},${(fragments * (6 - 3 * part ** 0.6)).toFixed(1)},${fragments}`;
}
