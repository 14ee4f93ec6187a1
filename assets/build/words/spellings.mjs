// All that the dictionaries know, for content that is written by hand: the game's own lists leave out long words that
// are seldom said, such as ABRICOT.

import fs from 'node:fs';
import path from 'node:path';
import { cached } from '../lib/cache.mjs';
import { fingerprint, withImports } from '../lib/sources.mjs';
import { germanForms, withoutSharpS } from './german.mjs';
import { readWords, wordsOf } from './lists.mjs';
import { dictionaryForms, englishTiers, wordPackages } from './sources.mjs';

const longest = 12;

/** In capitals, as on the board: Spanish and French lose their accents, but for the Ñ. */
export function fold(word, language) {
    const plain = language === 'de' ? withoutSharpS(word)
        : word.normalize('NFD').replace(/n\u0303/gi, 'ñ').replace(/[\u0300-\u036f]/g, '').replace(/œ/gi, 'oe');
    return plain.toUpperCase();
}

/** A set of folded words, without those that the game refuses. */
export async function spellingsOf(language) {
    const sources = [...withImports('build/words/spellings.mjs'), `game/words/${language}`];
    const { folder } = await cached(fingerprint(sources, [...wordPackages, 'nspell']), into =>
        fs.writeFileSync(path.join(into, 'spellings.txt'), gather(language).join('\n')));
    const spellings = fs.readFileSync(path.join(folder, 'spellings.txt'), 'utf8').split('\n');
    return new Set([...spellings, ...(await wordsOf(language)).map(({ word }) => word)]);
}

function gather(language) {
    const forms = language === 'en' ? englishTiers().keys()
        : language === 'de' ? germanForms(new Map()).forms
        : dictionaryForms(language);
    const refused = ['out', 'offensive'].flatMap(list => readWords(language, list))
        .map(entry => fold(entry, language).replace('*', '.*'));
    const isRefused = new RegExp(`^(?:${refused.join('|')})$`);
    return [...forms].filter(form => form.length <= longest).map(form => fold(form, language))
        .filter(word => /^[A-ZÄÖÜÑ]+$/.test(word) && !isRefused.test(word));
}
