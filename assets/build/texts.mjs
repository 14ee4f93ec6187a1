// One table for each language, of the core's texts and every feature's. A feature that has en.txt alone is English
// only, and speaks English in every table.

import { everywhere, exists, namesIn, read, refuseDoubles } from './lib/sources.mjs';

const languages = ['en', 'es', 'fr', 'de'];

export function files(folders = everywhere('texts')) {
    const tables = folders.map(readFolder);
    return languages.map(language => {
        const texts = tables.flatMap(table => table[language]);
        refuseDoubles('text', texts, key => key);
        const text = texts.map(({ line }) => `${line}\n`).join('');
        return { name: `game/texts/${language}.txt`, text, origin: 'build/texts.mjs' };
    });
}

function readFolder(folder) {
    const isEnglishOnly = namesIn(folder).join() === 'en.txt';
    const fileOf = language => `${folder}/${isEnglishOnly ? 'en' : language}.txt`;
    const table = Object.fromEntries(languages.map(language => [language, readTable(fileOf(language))]));

    // Only a language that keeps capitals within a sentence needs a text that ends in "_lower".
    const all = Object.values(table).flat().filter(({ name }) => !name.endsWith('_lower'));
    const origins = new Map(all.reverse().map(({ name, origin }) => [name, origin]));
    const gaps = languages.flatMap(language => {
        const known = new Set(table[language].map(({ name }) => name));
        return [...origins].filter(([name]) => !known.has(name))
            .map(([name, origin]) => `${fileOf(language)} lacks the text "${name}" of ${origin}.`);
    });
    if (gaps.length > 0)
        throw new Error(gaps.join('\n'));
    return table;
}

function readTable(file) {
    return (exists(file) ? read(file) : '').split('\n').map(line => line.trim()).flatMap((line, i) => {
        if (line === '' || line.startsWith('//'))
            return [];
        const [, name] = line.match(/^([^=]+?)\s*=./) ?? [];
        if (!name)
            throw new Error(`${file}:${i + 1} is not written as "key = text".`);
        return [{ name, line, origin: `${file}:${i + 1}` }];
    });
}
