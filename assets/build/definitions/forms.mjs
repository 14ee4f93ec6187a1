// Cats, went, bigger: what kind of word an English word is, and which plain words it may be a form of.

import { createRequire } from 'node:module';

const require = createRequire(import.meta.url);

// How often a word must have been met in senses of its own to keep them, given the uses of its plain form.
const seldom = uses => uses + 1;
const often = uses => Math.max(3, uses / 10);
const always = () => 0; // a CORNER is never more corn

/** Each ending comes with what stands in its place in the plain form. */
const regular = [
    { labels: ['noun', 'verb'], keepsOwnFrom: seldom, endings: [[/ies$/, 'y'], [/(?<!s)s$/, '']] },
    { labels: ['noun', 'verb'], keepsOwnFrom: seldom, endings: [[/(?<=[sxzho])es$/, '']] },
    { labels: ['noun'], keepsOwnFrom: seldom, endings: [[/men$/, 'man']] },
    { labels: ['verb'], keepsOwnFrom: often, endings: [[/ied$/, 'y'], ...beforeVowel('(?:ed|ing)')] },
    { labels: ['adjective'], keepsOwnFrom: always, endings: [[/i(?:er|est)$/, 'y'], ...beforeVowel('(?:er|est)')] },
];

const irregular = ['noun', 'verb', 'adjective'].map(label =>
    ({ label, plainForms: new Map(Object.entries(require(`wink-lexicon/src/wn-${label}-exceptions.js`))) }));

/** Hoping, hopping and helping: an E has gone, a letter is doubled after a short vowel, or nothing has changed. */
function beforeVowel(ending) {
    return [
        [new RegExp(`${ending}$`), 'e'],
        [new RegExp(`(.)\\1${ending}$`), '$1'],
        [new RegExp(`(?<!^[^aeiou]*[aeiou][^aeiouwxy])${ending}$`), ''],
    ];
}

/** Guesses: only those that are words of one of their `labels` are right. */
export function plainFormsOf(word) {
    return [
        ...irregular.filter(({ plainForms }) => plainForms.has(word))
            .map(({ label, plainForms }) => ({ plain: plainForms.get(word), labels: [label], keepsOwnFrom: often })),
        ...regular.flatMap(({ labels, keepsOwnFrom, endings }) => endings.filter(([ending]) => ending.test(word))
            .map(([ending, plain]) => ({ plain: word.replace(ending, plain), labels, keepsOwnFrom }))),
    ].filter(({ plain }) => plain !== word && plain.length > 1);
}

const tags = new Map(Object.entries(require('wink-lexicon/src/lexicon.js')));
const tagged = { NN: 'noun', VB: 'verb', JJ: 'adjective', RB: 'adverb' };

/** What a word is most often used as. Known for frequent words only. */
export const usualCategory = word => tagged[tags.get(word)?.[0].slice(0, 2)];
