// The words on the caterpillar's gates: one that is spelled right, and four ways to get it wrong.

import fs from 'node:fs';
import path from 'node:path';
import { cached } from '#build/lib/cache.mjs';
import { fingerprint, withImports } from '#build/lib/sources.mjs';
import { readWords, wordsOf } from '#build/words/lists.mjs';
import { dictionaryForms, familiarity, readJson } from '#build/words/sources.mjs';
import { fold, spellingsOf } from '#build/words/spellings.mjs';
import { diceFor } from '../../fair/build/lib/dice.mjs';
import { prove, writeData } from '../../fair/build/lib/puzzles.mjs';
import { englishEntries } from '../../fair/build/lib/senses.mjs';
import { languages, themeSources, themesOf } from '../../fair/build/lib/themes.mjs';

export const folder = 'minigames/snakeblock';

const [wanted, shortest, longest] = [1000, 4, 7];

/** They know rare words that no player is asked for, but that are words all the same. */
const longLists = {
    es: 'an-array-of-spanish-words/index.json',
    fr: 'an-array-of-french-words/index.json',
    de: 'all-the-german-words/woerter.json',
};

export const jobs = () => languages.map(language => ({ language, sources: languages.flatMap(themeSources) }));

export async function build(outputFolder, { language }) {
    const [isNoWord, dice] = [await noWordCheck(language), diceFor(`snake${language}`)];
    const entries = [];
    for (const word of await candidates(language)) {
        const kinds = [swaps, doublings, wrongVowels].map(slips => dice.shuffled(slips(word).filter(isNoWord)));
        const spare = dice.shuffled(kinds.flatMap(kind => kind.slice(1)));
        const wrong = [...new Set([...kinds.map(kind => kind[0]), ...spare])].slice(0, 4);
        if (kinds.every(kind => kind.length > 0) && wrong.length === 4)
            entries.push([word, ...dice.shuffled(wrong)]);
        if (entries.length === wanted)
            break;
    }
    prove(`The gates in "${language}"`, [entries.length < wanted && `Only ${entries.length} words can be misspelled`]);
    writeData(outputFolder, language, 'word_data.json', entries);
}

/** Common words, the theme bank's first. One that may have lost an accent (NUMERO) would not look spelled right. */
async function candidates(language) {
    const named = new Set((await themesOf(language)).flatMap(({ words }) => words));
    const accented = new Set(['es', 'fr'].includes(language) ? [...dictionaryForms(language)]
        .filter(form => form.length <= longest && /[^a-zñ]/.test(form)).map(form => fold(form, language)) : []);
    return (await wordsOf(language))
        .filter(({ word, kind }) => kind === 'common' && word.length >= shortest && word.length <= longest)
        .filter(({ word }) => !accented.has(word))
        .sort((a, b) => named.has(b.word) - named.has(a.word) || b.familiar - a.familiar)
        .map(({ word }) => word);
}

/** Gives a test that is true of what is a word in none of our languages, nothing they refuse, and no known name. */
async function noWordCheck(own) {
    const { said, written } = familiarity(own === 'es' ? 'es-es' : own, word => fold(word, own));
    const dictionaries = [await wordsOfAllLanguages(), said, written];
    const refusing = list => languages.flatMap(language => readWords(language, list).map(word => fold(word, language)));
    const pattern = words => words.map(word => word.replace('*', '.*')).join('|');
    const refused = new RegExp(`^(?:${pattern([...refusing('out'), ...refusing('offensive')])})$`);
    return spelling => !/(.)\1\1/.test(spelling) && [spelling, fold(spelling, 'en')]
        .every(form => !refused.test(form) && !dictionaries.some(words => words.has(form)));
}

/** All that a gate could show by mistake. It is gathered once, since the dictionaries take much time and memory. */
async function wordsOfAllLanguages() {
    const sources = [...withImports('game/features/snake-block/build/gates.mjs'), 'game/words'];
    const isShort = word => word.length <= longest + 1;
    const { folder } = await cached(fingerprint(sources), async into => {
        const words = englishEntries();
        for (const language of languages)
            (await spellingsOf(language)).forEach(word => words.add(word));
        for (const [language, file] of Object.entries(longLists))
            readJson(file).filter(isShort).forEach(word => words.add(fold(word, language)));
        fs.writeFileSync(path.join(into, 'words.txt'), [...words].filter(isShort).join('\n'));
    });
    return new Set(fs.readFileSync(path.join(folder, 'words.txt'), 'utf8').split('\n'));
}

/** What `change` makes of each place but the first, by which a word is known. */
const everywhere = change => word => [...word].flatMap((letter, i) =>
    i === 0 ? [] : change(letter, word.slice(i + 1)).map(rest => word.slice(0, i) + rest));

const swaps = everywhere((letter, rest) => rest && rest[0] !== letter ? [rest[0] + letter + rest.slice(1)] : []);
const doublings = everywhere((letter, rest) => /[BCDFGKLMNPRSTZ]/.test(letter) ? [letter + letter + rest] : []);
const wrongVowels = everywhere((letter, rest) => [...'AEIOU'.includes(letter) ? 'AEIOU' : '']
    .filter(vowel => vowel !== letter).map(vowel => vowel + rest));
