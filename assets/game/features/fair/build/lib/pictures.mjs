// What the fair's picture games share: the rendered pictures, and the words that people connect with each.

import { read } from '#build/lib/sources.mjs';
import { readWords } from '#build/words/lists.mjs';
import { fold } from '#build/words/spellings.mjs';

export const keywordPackage = 'cldr-annotations-full';

/** Where a picture of pictured.txt is rendered, once for all who show it. */
export const renderingOf = icon => `content/Glyphora/bee-${icon}.webp`;

/** Gives the folded keywords of an icon. An icon is called as its emoji is in English, with hyphens. */
export function keywordsIn(language) {
    const annotations = of =>
        JSON.parse(read(`node_modules/${keywordPackage}/annotations/${of}/annotations.json`)).annotations.annotations;
    const own = annotations(language);
    const byIcon = new Map(Object.entries(annotations('en')).map(([emoji, { tts: [name] = [''] }]) =>
        [name.toLowerCase().replace(/[^a-z0-9 -]/g, '').replaceAll(' ', '-'), own[emoji]?.default]));
    return icon => byIcon.get(icon)?.map(keyword => fold(keyword, language));
}

/** Says whether a folded word is on the language's offensive list. */
export function offensiveIn(language) {
    const entries = readWords(language, 'offensive').map(entry => fold(entry, language).replace('*', '.*'));
    const pattern = new RegExp(`^(?:${entries.join('|')})$`);
    return word => pattern.test(word);
}
