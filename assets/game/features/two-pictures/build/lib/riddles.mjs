// The riddles of two pictures, and the keys by which they name them.

import { languages, pictured, picturedList } from '#build/words/pictured.mjs';
import { fold } from '#build/words/spellings.mjs';
import { linesOf } from '../../../fair/build/lib/puzzles.mjs';

const home = 'game/features/two-pictures/build';

export const keyList = `${home}/keys.txt`;
export const riddleSources = [picturedList, keyList, `${home}/riddles`];
export const riddleList = language => `${home}/riddles/${language}.txt`;

/** The icon of each key. Every named picture is a key under its icon, and under its English name. */
export const iconsByKey = () => new Map([
    ...pictured().map(({ icon }) => [icon, icon]),
    ...pictured().filter(({ names }) => names.en).map(({ icon, names }) => [names.en.toLowerCase(), icon]),
    ...linesOf(keyList).map(line => line.split(' ')),
]);

/** Each has two `keys`, its `phrase` as it is written, and the folded `answer`. */
export function riddlesOf(language) {
    const own = linesOf(riddleList(language)).map(line => line.split(' '))
        .map(([first, second, ...words]) => ({ keys: [first, second], phrase: words.join(' ') }));
    const shared = linesOf(riddleList('all')).map(line => line.split(' | '))
        .map(([keys, ...phrases]) => ({ keys: keys.split(' '), phrase: phrases[languages.indexOf(language)] }));
    return [...own, ...shared].filter(({ phrase }) => phrase !== '-')
        .map(riddle => ({ ...riddle, answer: fold(riddle.phrase, language) }));
}
