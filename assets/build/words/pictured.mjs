// Pictures with their names in our four languages, for games that show one and ask for the other.

import { read } from '../lib/sources.mjs';

export const languages = ['en', 'es', 'fr', 'de'];
export const picturedList = 'game/words/pictured.txt';

/** Each has the `icon` of the picture package and its `names` by language, in capitals. A language may lack one. */
export function pictured() {
    return read(picturedList).split('\n').flatMap((line, i) => {
        const [icon, ...words] = line.trim().split(/\s+/);
        if (icon === '' || icon.startsWith('#'))
            return [];
        if (words.length !== languages.length)
            throw new Error(`${picturedList}:${i + 1} needs an icon and ${languages.length} names.`);

        const names = languages.map((language, k) => [language, words[k].toUpperCase()]);
        return [{ icon, names: Object.fromEntries(names.filter(([, name]) => name !== '-')) }];
    });
}
