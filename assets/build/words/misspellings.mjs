// Whether a spelling really is wrong.

import { read } from '../lib/sources.mjs';
import { germanForms } from './german.mjs';
import { dictionaryForms, englishTiers, familiarity, wordPackages } from './sources.mjs';

export const spellingPackages = [...wordPackages, 'nspell'];

/** Spellings that some dictionaries allow, and ours may not know. */
const variants = {
    en: 'aeroplane chile chilli chillie donut jewelery pickax plough racoon sirup theatre fondu beatle snorkle vampyre',
    es: 'biquini bróculi beisbol banyo cacto coala coctel confetti futbol karate quimono vóleibol zebra ' +
        'zombie pissa harmónica hamster sandwich sanduche bumerang',
    fr: 'ognon cuiller cuillere cacahouètes cacahuetes clef nénufar spagettis zombi canoé paëlla paélia moufette',
    de: 'delphin mikrophon megaphon saxophon telephon spagetti broccoli brokoli känguruh bretzel brezn kamping',
};

/** Gives a test that is true of what is no word of the language, no accepted variant, and hurts nobody. */
export function misspellingCheck(language) {
    const words = language === 'en' ? englishTiers()
        : language === 'de' ? germanForms(familiarity('de').said).forms
        : dictionaryForms(language);
    const others = new Set(`${variants[language]} ${read(`game/words/${language}/offensive.txt`)}`
        .toLowerCase().split(/\s+/));
    return spelling => !words.has(spelling.toLowerCase()) && !others.has(spelling.toLowerCase());
}
