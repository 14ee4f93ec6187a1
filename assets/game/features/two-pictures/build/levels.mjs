// The levels of Two Pictures, and the table from which both picture games learn what a key shows.

import { languages } from '#build/words/pictured.mjs';
import { offensiveIn } from '../../fair/build/lib/pictures.mjs';
import { prove, repeatsIn, writeData } from '../../fair/build/lib/puzzles.mjs';
import { iconsByKey, riddleList, riddleSources, riddlesOf } from './lib/riddles.mjs';

export const folder = 'minigames/Just2Emojis';
export const packages = [];
export const sources = riddleSources;

/**
 * A language added to pictured.mjs needs a number here: a comparison with undefined is false, so
 * without one no list would be too short.
 */
const fewest = { en: 300, es: 200, fr: 200, de: 200 };
const [short, mostLetters, mostWords] = [8, 21, 4];

export const jobs = () => languages.map(language => ({ language, sources: [`game/words/${language}/offensive.txt`] }));

export function build(outputFolder, { language }) {
    const [riddles, icons, isOffensive] = [riddlesOf(language), iconsByKey(), offensiveIn(language)];
    // Spaces take no tile and don't count: ICE CREAM has 8 letters and still passes as short.
    const lettersIn = answer => answer.replaceAll(' ', '').length;
    const shortOnes = riddles.filter(({ answer }) => lettersIn(answer) <= short).length;

    // Each check gives false when it holds and a message when it doesn't. Pairs are compared by
    // icon and in sorted order, so the same two pictures are found again even if another riddle
    // swaps them or names one by another key.
    prove(riddleList(language), [
        riddles.length < fewest[language] && `there are ${riddles.length} riddles, and ${fewest[language]} are needed`,
        shortOnes < riddles.length / 2 && `only ${shortOnes} of ${riddles.length} have ${short} letters at most`,
        ...repeatsIn(riddles.map(({ answer }) => answer)).map(answer => `${answer} is asked for twice`),
        ...repeatsIn(riddles.map(({ keys }) => keys.map(key => icons.get(key)).sort().join(' and ')))
            .map(pair => `${pair} have two answers`),
        ...riddles.flatMap(({ keys, answer }) => [
            ...keys.map(key => !icons.has(key) && `there is no picture "${key}"`),
            icons.get(keys[0]) === icons.get(keys[1]) && `${answer} shows one picture twice`,
            !/^[A-ZÄÖÜÑ]+( [A-ZÄÖÜÑ]+)*$/.test(answer) && `${answer} can't be spelled with tiles`,
            (lettersIn(answer) > mostLetters || answer.split(' ').length > mostWords) && `${answer} is too long`,
            answer.split(' ').some(isOffensive) && `${answer} is offensive`,
        ]),
    ]);

    // Riddles keep their keys here, not the icons, so a key that is renamed must change in the
    // lookup too.
    writeData(outputFolder, language, 'emojis_levels.json',
        riddles.map(({ keys, answer }) => ({ answer, emojis: keys })));
    // The keys are the same for all languages, so one table is enough. Its keys are in upper case,
    // and of two that differ only in case the later one stays.
    if (language === 'en') {
        writeData(outputFolder, language, 'emoji_lookup.json',
            Object.fromEntries([...icons].map(([key, icon]) => [key.toUpperCase(), icon])));
    }
}
