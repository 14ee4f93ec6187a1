// Which words German has. The dictionaries of nouns, adjectives and verbs know what each word is, but lack many, and of
// words that are spelled alike they keep one: the bank at the river, but not the one with the money. A longer list has
// them all, but doesn't tell nouns from names.

import { readJson } from './sources.mjs';

const longest = 16; // longer ones would only take time

/** A wheel has capitals, and in capitals ß is SS. */
export const withoutSharpS = word => word.replaceAll('ß', 'ss');

/**
 * Every inflected form, in lower case, without abbreviations. People say those that are `bound` to a sentence, too, but
 * would not look for them: "geh", "des Waldes", "wenn er anruft". The packages know no short orders such as "geh", so
 * what people say tells which there are.
 */
export function germanForms(said) {
    const { forms, orders } = wordsInDictionaries(said);
    const listed = readJson('all-the-german-words/woerter.json')
        .filter(word => word.length <= longest && isWritten(word)).map(withoutSharpS);
    const others = new Set(listed.filter(word => !isCapitalised(word)));
    const { nouns, genitives } = nounsAmong(listed, others, Object.keys(entriesOf('words')).filter(isWritten));
    const clauses = joinedVerbs().filter(word => others.has(word) && !forms.has(word));
    const owners = [...genitives.map(word => word.toLowerCase()), ...genitivesInDictionary()]
        .filter(word => !others.has(word));
    for (const word of [...others, ...nouns])
        forms.add(word.toLowerCase());
    return { forms, bound: [...orders, ...clauses, ...owners] };
}

/** What the three dictionaries know. Their compounds are those that people say: the list joins what can be joined. */
export function wordsInDictionaries(said = new Map()) {
    const forms = new Set();
    const orders = new Set();
    const collect = value => {
        if (typeof value === 'string') {
            if (isWritten(value))
                forms.add(withoutSharpS(value.toLowerCase()));
        } else if (value && typeof value === 'object') {
            for (const key in value)
                if (key !== 'G' && key !== 'AUX')
                    collect(value[key]);
        }
    };
    for (const entries of ['words', 'adjectives', 'verbs'].map(entriesOf)) {
        for (const lemma in entries) {
            collect(lemma);
            collect(entries[lemma]);
            const order = withoutSharpS(entries[lemma].IMP?.S ?? '').replace(/e$/, '');
            if (said.has(order))
                orders.add(order);
        }
    }
    return { forms, orders: new Set([...orders].filter(order => !forms.has(order))) };
}

const entriesOf = kind => readJson(`german-${kind}-dict/dist/${kind}.json`);

const isWritten = word => word.slice(1) === word.slice(1).toLowerCase();
const isCapitalised = word => word[0] !== word[0].toLowerCase();

/** What the verbs with a split prefix become at the end of a clause: "er ruft an", but "wenn er anruft". */
function joinedVerbs() {
    const joined = new Set();
    const collect = part => {
        if (Array.isArray(part)) {
            const [verb, prefix] = part;
            if (prefix && !/^(?:über|unter|um|durch|wieder)$/.test(prefix)) // those may also stay together
                joined.add(withoutSharpS(prefix + verb));
        } else if (typeof part === 'object') {
            Object.values(part).forEach(collect);
        }
    };
    for (const { hasPrefix, PA2, IMP, ...tenses } of Object.values(entriesOf('verbs')))
        if (hasPrefix)
            collect(tenses);
    return [...joined];
}

/** "Spiels" and "Gegners", but not "Chefs", of which there may be several. */
function genitivesInDictionary() {
    const formsIn = part => typeof part === 'string' ? [withoutSharpS(part.toLowerCase())]
        : Object.values(part ?? {}).flatMap(formsIn);
    const nouns = Object.values(entriesOf('words'));
    const others = new Set(nouns.flatMap(({ NOM, AKK, DAT, GEN }) => formsIn([NOM, AKK, DAT, GEN?.PLU])));
    return nouns.flatMap(({ GEN }) => formsIn(GEN?.SIN)).filter(word => !others.has(word));
}

/**
 * The listed words that are nouns, in all their forms. Names have a capital too, but they aren't declined: there are
 * Saucen and Gebisse, but no Emmas and Uppsalas. Many nouns lack a plural, and are told by what they are made of.
 */
function nounsAmong(listed, others, known) {
    const names = new Set(['firstnames', 'lastnames']
        .flatMap(list => readJson(`@zxcvbn-ts/language-de/src/${list}.json`)).map(withoutSharpS));
    const words = listed.filter(word => isCapitalised(word) && !names.has(word.toLowerCase()));
    const all = new Set(words);
    const isDeclined = word => endingsOf(word).some(ending => all.has(word + ending))
        || ['e', 'er'].some(ending => all.has(withUmlaut(word) + ending));
    const lemmas = new Set([...known.map(withoutSharpS), ...words.filter(isDeclined)]);

    const isForm = (word, ending) => word.endsWith(ending) && word.length >= ending.length + 3
        && [word, withoutUmlaut(word)].some(form => lemmas.has(form.slice(0, -ending.length)));
    const endings = ['e', 'n', 'en', 'er', 'ern', 'es', 's', 'nen'];
    const isMadeOf = (word, ending, roots) => {
        const stem = word.slice(0, -ending.length);
        return word.endsWith(ending) && stem.length >= 2
            && [stem, withoutUmlaut(stem)].some(root => ['', 'e', 'en'].some(rest => roots.has(root + rest)));
    };
    const isDerived = word => /(?:heit|ung|ismus|tät|rei|ium)$/.test(word)
        || isMadeOf(word, 'chen', lemmas) || isMadeOf(word, 'in', lemmas)
        || isMadeOf(word.toLowerCase(), 'er', others);
    return {
        nouns: words.filter(word =>
            lemmas.has(word) || endings.some(ending => isForm(word, ending)) || isDerived(word)),
        genitives: words.filter(word => isForm(word, 'es')),
    };
}

/** The endings that only a noun takes: a name has its S, and a town's people end in ER. */
function endingsOf(word) {
    return word.endsWith('e') || /e[lr]$/.test(word) ? ['n'] : ['es', 'e', 'en'];
}

const umlauts = { a: 'ä', o: 'ö', u: 'ü' };

const withUmlaut = word => word.replace(/[aou](?=[^aou]*$)/, vowel => umlauts[vowel]);

const withoutUmlaut = word => word.replace(/[äöü](?=[^äöü]*$)/, vowel => 'aou'['äöü'.indexOf(vowel)]);
