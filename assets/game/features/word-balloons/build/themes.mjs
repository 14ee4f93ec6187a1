// The balloons' themes, each with its words in groups of one length.

import fs from 'node:fs';
import path from 'node:path';
import { byLength, folderOf, languages, themeSources, themesOf } from '../../fair/build/lib/themes.mjs';

export const folder = 'minigames/WordBalloons';

export const jobs = () => languages.map(language => ({ language, sources: themeSources(language) }));

export async function build(outputFolder, { language }) {
    // Empty groups are dropped, so a group's place doesn't tell its length; that has to be read
    // from its words.
    const themes = (await themesOf(language))
        .map(theme => [theme.title, byLength(theme).filter(group => group.length > 0)]);
    const into = path.join(outputFolder, folderOf(language));
    // The folder must be there before the file is written; with recursive, one that exists already
    // is no error.
    fs.mkdirSync(into, { recursive: true });
    fs.writeFileSync(path.join(into, 'word_categories.json'), JSON.stringify(Object.fromEntries(themes)));
}
