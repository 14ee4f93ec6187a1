// Sorts a language's words into the three classes: common words are asked for, uncommon ones make hard boards,
// rare ones are only accepted. What the counts get wrong is put right in assets/game/words.

import fs from 'node:fs';
import path from 'node:path';
import { cached } from '../lib/cache.mjs';
import { fingerprint, withImports } from '../lib/sources.mjs';
import { germanForms, withoutSharpS } from './german.mjs';
import { dictionaryForms, englishTiers, familiarity, wordPackages } from './sources.mjs';
import { diminutives, verbsWithPronouns } from './spanish.mjs';

export const authored = path.join(import.meta.dirname, '../../game/words');

/** Words in capitals with their class and their familiarity from 0 to 100 (-1: never counted). */
export async function wordsOf(language) {
    // The lists under game/words are read at run time, not imported, so they are named beside the
    // imports. Whatever else sortWords comes to read has to be named here too.
    const sources = [...withImports('build/words/lists.mjs'), `game/words/${language}`];
    const { folder } = await cached(fingerprint(sources, [...wordPackages, 'nspell']), into =>
        fs.writeFileSync(path.join(into, 'words.json'), JSON.stringify(sortWords(language))));
    return JSON.parse(fs.readFileSync(path.join(folder, 'words.json'), 'utf8'));
}

function sortWords(language) {
    const sort = { en: english, es: spanish, fr: () => romance(dictionaryForms('fr'), 'fr'), de: german };
    const words = sort[language]();
    // Changes the map in place, and before the capitals: its keys are lower case, and the list
    // entries are matched against them.
    review(language, words);
    // Compares code units, so Ä, Ö, Ü and Ñ come after Z.
    return [...words]
        .map(([word, entry]) => ({ word: word.toUpperCase(), ...entry }))
        .sort((a, b) => a.word < b.word ? -1 : 1);
}

function english() {
    const { said } = familiarity('en');
    // Short words must be said more often to count as common: at rank 14000 and tier 35, a word of
    // four letters is common, one of three only uncommon. From six letters on the limit is 40000.
    const saidOften = { 3: 12000, 4: 15000, 5: 20000 };
    const words = new Map();
    for (const [word, tier] of englishTiers()) {
        if (!/^[a-z]{3,8}$/.test(word))
            continue;
        const rank = said.get(word)?.rank ?? Infinity;
        const kind = tier <= 40 && rank < (saidOften[word.length] ?? 40000) ? 'common'
            : tier <= 40 && rank < Infinity || tier <= 50 && rank < 35000 ? 'uncommon'
            : 'rare';
        words.set(word, { kind, familiar: familiar(rank) });
    }
    return words;
}

/** Accents are folded, as on the letter wheel; Ñ is a letter of its own. */
function withoutAccents(word) {
    // NFD splits ñ into n and a mark, just as é, so it has to be joined again before the marks go,
    // or it would end as n. Ligatures don't split and need their own step.
    return word.normalize('NFD').replace(/n\u0303/g, 'ñ').replace(/[\u0300-\u036f]/g, '')
        .replace(/œ/g, 'oe').replace(/æ/g, 'ae');
}

function romance(forms, counts) {
    const spellings = new Set([...forms].map(withoutAccents).filter(word => /^[a-zñ]{3,8}$/.test(word)));
    // A counted word that the dictionary lacks gets a question mark, which no spelling has, so its
    // rank can't pass to an accented word that folds to the same letters.
    return byCounts(spellings, familiarity(counts, word => forms.has(word) ? withoutAccents(word) : `${word}?`));
}

function spanish() {
    const forms = dictionaryForms('es');
    const words = romance(forms, 'es-es');
    // Read here already, though review applies these lists later, so that no diminutive is made
    // from a word that they will remove or demote.
    const unpleasant = new Set(['out', 'offensive', 'rare'].flatMap(list => [...meant(readWords('es', list), words)]));
    const isDear = word => words.get(word)?.kind === 'common' && !unpleasant.has(word);
    for (const word of [...diminutives(isDear, withoutAccents)].filter(word => word.length <= 7 && !words.has(word)))
        words.set(word, { kind: 'rare', familiar: -1 });
    for (const word of verbsWithPronouns(forms, withoutAccents).filter(word => words.has(word)))
        words.get(word).kind = 'rare';
    return words;
}

function german() {
    const counts = familiarity('de', withoutSharpS);
    const { forms, bound } = germanForms(counts.said);
    const words = byCounts(playable([...forms, ...readWords('de', 'common')]), counts); // which has the small words
    // Bound forms end as rare even where the counts made them common, but keep their familiarity.
    // Only review can still lift one.
    for (const word of playable(bound))
        words.set(word, { kind: 'rare', familiar: words.get(word)?.familiar ?? -1 });
    return words;
}

function playable(words) {
    return new Set([...words].filter(word => /^[a-zäöü]{3,8}$/.test(word)));
}

function byCounts(spellings, { said, written }) {
    const words = new Map();
    for (const word of spellings) {
        const rank = said.get(word)?.rank ?? Infinity;
        const seen = rank < Infinity || written.has(word);
        if (word.length > 7 && !seen)
            continue; // no wheel spells it, and nobody uses it
        // A word said at rank 20000 is uncommon. So is one never said but written at rank 5000,
        // though its familiarity is -1, which looks at speech alone.
        const kind = rank < 15000 ? 'common' : rank < Infinity || written.get(word)?.rank < 8000 ? 'uncommon' : 'rare';
        words.set(word, { kind, familiar: familiar(rank) });
    }
    return words;
}

function familiar(rank) {
    // Logarithmic: rank 0 gives 100, rank 244 gives 50, and from about 60000 on it stays at 0.
    return rank === Infinity ? -1 : Math.max(0, Math.round(100 - 100 * Math.log(rank + 1) / Math.log(60000)));
}

function review(language, words) {
    const kinds = ['common', 'uncommon', 'rare'];
    // Later lists win: a word in both common and rare ends as rare. A list may also bring words
    // that the map lacks.
    for (const kind of kinds)
        for (const word of meant(readWords(language, kind), words)) {
            if (word.length < 2 || word.length > 8)
                throw new Error(`game/words/${language}/${kind}.txt: "${word}" is too short or too long for the game.`);
            words.set(word, { kind, familiar: words.get(word)?.familiar ?? -1 });
        }
    const accepted = new Set(kinds.flatMap(kind => readWords(language, kind)));
    for (const list of ['out', 'offensive'])
        for (const word of meant(readWords(language, list), words)) {
            if (accepted.has(word))
                throw new Error(`game/words/${language}/${list}.txt refuses "${word}", which another list accepts.`);
            words.delete(word);
        }
}

/** The words that a list means: "steal*" stands for every word that begins so. */
function* meant(list, words) {
    for (const entry of list) {
        // The keys are copied before the first yield, so review may delete words while it loops. A
        // star reaches just what the map holds by then.
        if (entry.endsWith('*'))
            yield* [...words.keys()].filter(word => word.startsWith(entry.slice(0, -1)));
        else
            yield entry;
    }
}

/** A hand-written list: words parted by white space, remarks after #. */
export function readWords(language, list) {
    const file = path.join(authored, language, `${list}.txt`);
    return fs.existsSync(file) ? fs.readFileSync(file, 'utf8').replace(/#.*/g, '').split(/\s+/).filter(Boolean) : [];
}
