// The boards of Match Up, dealt from the quiz's pictures and the riddles of two. A board lasts five seconds at best,
// so its pairs have nothing in common: no picture, no word, no keyword.

import { hashOf } from '#build/lib/sources.mjs';
import { languages } from '#build/words/pictured.mjs';
import { fold } from '#build/words/spellings.mjs';
import { keywordPackage, keywordsIn } from '../../fair/build/lib/pictures.mjs';
import { prove, writeData } from '../../fair/build/lib/puzzles.mjs';
import { quizSources, quizWords } from '../../image-quiz/build/lib/words.mjs';
import { iconsByKey, riddleSources, riddlesOf } from '../../two-pictures/build/lib/riddles.mjs';

export const folder = 'minigames/EmojiMatch';
export const packages = [keywordPackage];
export const sources = [...quizSources, ...riddleSources];

const [wanted, longestPhrase] = [400, 14];

export const jobs = () => languages.map(language => ({ language }));

export function build(outputFolder, { language }) {
    const deck = pairsOf(language);
    const boards = Array.from({ length: wanted }, (_, i) => deal(deck, i % 5 === 4 ? 3 : 2));
    prove(`The boards in "${language}"`, boards.map((board, i) =>
        board.some((pair, k) => !pair || !isApart(pair, board.slice(0, k))) && `board ${i} has pairs that are alike`));

    writeData(outputFolder, language, 'pair_data.json', boards.map(board => Object.fromEntries([
        ['Pairs', board.length],
        ...board.flatMap(({ keys, phrase }, i) => [[`Emoji${i + 1}`, keys.join(',')], [`Phrase${i + 1}`, phrase]]),
    ])));
}

/** In an order that looks random and is always the same. Each has the `marks` that no other on its board may have. */
function pairsOf(language) {
    const [icons, keywordsOf] = [iconsByKey(), keywordsIn(language)];
    const named = quizWords(language).map(({ icon, name }) => ({ keys: [icon], phrase: name }));
    return [...named, ...riddlesOf(language)].filter(({ phrase }) => phrase.length <= longestPhrase)
        .map(({ keys, phrase }) => ({
            keys,
            phrase: phrase.toUpperCase(),
            place: hashOf(`${keys} ${phrase}`),
            marks: [
                ...fold(phrase, language).split(' '),
                ...keys.map(key => icons.get(key)).flatMap(icon => [icon, ...keywordsOf(icon) ?? []]),
            ],
        }))
        .sort((a, b) => a.place < b.place ? -1 : 1);
}

const isApart = (pair, others) => others.every(other => !other.marks.some(mark => pair.marks.includes(mark)));

/** Takes the first pairs that go together. They return to the deck's lower half, to meet others next time. */
function deal(deck, size) {
    const board = [];
    while (board.length < size)
        board.push(deck.find(pair => isApart(pair, board)));
    for (const pair of board) {
        deck.splice(deck.indexOf(pair), 1);
        deck.splice(deck.length - parseInt(pair.place.slice(-4), 16) % (deck.length >> 1), 0, pair);
    }
    return board;
}
