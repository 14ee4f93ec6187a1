// The theme bank, from which most games of the fair take their words. It is written by hand, a theme a line:
//     Title | family | words of one plain meaning | words that have others, too

import { read } from '#build/lib/sources.mjs';
import { fold, spellingsOf } from '#build/words/spellings.mjs';

export const languages = ['en', 'es', 'fr', 'de'];

const [fewestWords, fewestOfALength, fewestThemes] = [24, 2, { en: 100, es: 70, fr: 70, de: 70 }];

/** What a job that takes themes depends on. */
export const themeSources = language => [fileOf(language), `game/words/${language}`];

/** English lies in a game's folder itself, the other languages in folders within it. */
export const folderOf = language => language === 'en' ? '' : language;

/** Each has a title, a family, its folded `words`, and those of them that are `plain`. A flaw fails the build. */
export async function themesOf(language) {
    const known = await spellingsOf(language);
    const wordsIn = text => text.split(' ').filter(Boolean).map(word => fold(word, language));
    const themes = read(fileOf(language)).split('\n').filter(line => line && !line.startsWith('#')).map(line => {
        const [title, family, plain, others = ''] = line.split('|').map(part => part.trim());
        return { title, family, plain: wordsIn(plain), words: wordsIn(`${plain} ${others}`) };
    });

    const flaws = themes.flatMap(theme => flawsOf(theme, known, language).map(flaw => `${theme.title} ${flaw}`));
    if (new Set(themes.map(({ title }) => title)).size < Math.max(themes.length, fewestThemes[language]))
        flaws.push(`There must be ${fewestThemes[language]} themes, each with a title of its own`);
    if (flaws.length > 0)
        throw new Error(flaws.map(flaw => `${fileOf(language)}: ${flaw}.`).join('\n'));
    return themes;
}

function fileOf(language) {
    return `game/features/fair/build/themes/${language}.txt`;
}

function flawsOf({ title, words }, known, language) {
    const letters = words.map(word => [...word].sort().join(''));
    const strangers = words.filter(word => !known.has(word) || word.length < 3 || word.length > 8);
    const anagrams = words.filter((_, i) => letters.indexOf(letters[i]) !== letters.lastIndexOf(letters[i]));
    const given = words.filter(word => givesAway(title, word, language));
    const rareLengths = [4, 5, 6, 7, 8]
        .filter(length => words.filter(word => word.length === length).length < fewestOfALength);
    return [
        title.includes('ß') && 'has a letter that stays small in a title of capitals',
        strangers.length > 0 && `has unknown or unfit words: ${strangers.join(' ')}`,
        anagrams.length > 0 && `has words of the same letters: ${anagrams.join(' ')}`,
        given.length > 0 && `gives away its words ${given.join(' ')}`,
        rareLengths.length > 0 && `has too few words of length ${rareLengths.join(', ')}`,
        words.length < fewestWords && `has only ${words.length} words`,
    ].filter(Boolean);
}

/** Whether a title says the word, or a form of it: FROG must not be spelled under "Reptiles and Frogs". */
export function givesAway(title, word, language) {
    return fold(title, language).split(/[^\p{L}]+/u)
        .some(said => said.startsWith(word) && said.length <= word.length + 3);
}

/** The theme's words of three letters, then those of four, and so on to eight. */
export function byLength({ words }) {
    return [3, 4, 5, 6, 7, 8].map(length => words.filter(word => word.length === length));
}
