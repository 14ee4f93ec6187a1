// The pictures that the quiz asks for.

import { pictured, picturedList } from '#build/words/pictured.mjs';
import { fold } from '#build/words/spellings.mjs';
import { linesOf } from '../../../fair/build/lib/puzzles.mjs';

const leftOut = 'game/features/image-quiz/build/left-out.txt';
const [shortest, longest] = [3, 10];

export const quizSources = [picturedList, leftOut];

/** Lines such as "key: a b c", as the words of each key. A key may have several lines. */
export function listsIn(file) {
    const lists = new Map();
    for (const [key, words] of linesOf(file).map(line => line.split(': ')))
        lists.set(key, [...lists.get(key) ?? [], ...words.split(' ')]);
    return lists;
}

/** Each has its `icon`, its `name` as it is written, and the `word` that is spelled. */
export function quizWords(language) {
    const out = listsIn(leftOut);
    const rivalled = out.get(language).map(word => fold(word, language));
    return pictured().filter(({ icon, names }) => names[language] && !out.get('all').includes(icon))
        .map(({ icon, names: { [language]: name } }) => ({ icon, name, word: fold(name, language) }))
        .filter(({ word }) => word.length >= shortest && word.length <= longest && !rivalled.includes(word));
}
