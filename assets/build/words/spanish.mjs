// What Spanish adds to a word: the pronouns that a verb carries, and the endings that make a thing small.

import { dictionaryNouns } from './sources.mjs';

/** DARLE, DÍMELO: good Spanish, but nobody looks for them on a board. A noun such as "ídolo" only looks like one. */
export function verbsWithPronouns(forms, fold) {
    const nouns = dictionaryNouns('es');
    const isNoun = word => [/$/, /s$/, /es$/].some(plural => plural.test(word) && nouns.has(word.replace(plural, '')));
    const carries = word => [/^(.{2,}?)(?:me|te|se|nos|os|l[aeo]s?)$/, /^(.{2,}?)(?:me|te|se|nos|os)l[aeo]s?$/]
        .map(ending => ending.exec(word)?.[1])
        .some(verb => verb && /.[aeií]r$|[áéíóú](?!s$)/.test(verb) && (forms.has(verb) || forms.has(fold(verb))));

    const others = new Set();
    const verbs = new Set();
    for (const word of forms)
        (carries(word) && !isNoun(word) ? verbs : others).add(fold(word));
    return [...verbs].filter(word => !others.has(word)); // "tómate" is spelled as the tomato
}

/** GATITO, CASITAS: the dictionary has few of them. */
export function* diminutives(isDear, fold) {
    const stemEnds = { c: 'qu', g: 'gu', z: 'c' };
    for (const noun of dictionaryNouns('es')) {
        const [, stem, ending] = /^(.{2,}[^aeiou])([ao])$/.exec(fold(noun)) ?? [];
        if (!stem || !isDear(stem + ending))
            continue;
        const small = `${stem.replace(/[cgz]$/, end => stemEnds[end])}it`;
        for (const gender of isDear(`${stem}a`) ? [ending, 'a'] : [ending])
            yield* [small + gender, `${small}${gender}s`];
    }
}
