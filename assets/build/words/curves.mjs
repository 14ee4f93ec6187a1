// Orders a language's best boards into a curve of levels: the first ones are picked by hand, then letters and answers
// grow slowly, no wheel comes back, and neighbours share few answers.

import fs from 'node:fs';
import path from 'node:path';
import { Speller, sorted } from './boards.mjs';
import { authored } from './lists.mjs';

const mostLetters = 7;
const fewestAnswers = { 4: 5, 5: 6, 6: 6, 7: 7 }; // by the number of letters

/** From which level on a wheel has how many letters: the shares of 4, 5, 6 and 7 letters. */
const wheels = [
    { from: 16, shares: [3, 5, 0, 0] },
    { from: 40, shares: [1, 6, 2, 0] },
    { from: 80, shares: [0, 5, 4, 0] },
    { from: 160, shares: [0, 3, 6, 1] },
    { from: 500, shares: [0, 2, 5, 3] },
    { from: 1200, shares: [0, 2, 4, 4] },
];

/**
 * `limit`: the most answers of a board before some of them become extras. `fullAnswers`: for a curve so long that it
 * has to ration its large boards, the fewest answers of such a one.
 */
export function makeCurve(language, words, { length, mostAnswers, limit, fullAnswers = Infinity }) {
    const familiar = new Map(words.map(entry => [entry.word, entry.familiar]));
    const common = new Speller(words.filter(entry => entry.kind === 'common').map(entry => entry.word));
    const others = new Speller(words.filter(entry => entry.kind !== 'common').map(entry => entry.word));
    const board = word => common.spell(word).filter(answer => answer.length >= (word.length > 4 ? 3 : 2));

    const levels = readFirstLevels(language).map(({ word, answers }) => ({ word, answers: answers ?? board(word) }));
    const boards = supply(words, board, new Set(levels.map(level => sorted(level.word))), mostAnswers);
    const numbers = Array.from({ length }, (_, i) => i + 1).slice(levels.length);
    const plan = new Map([false, true].flatMap(isFull => planQueues(
        numbers.filter(number => (fullAnswers < Infinity && wantsFullBoard(number)) === isFull),
        boards.filter(({ answers }) => answers.length >= fullAnswers === isFull),
        familiar)));

    for (const number of numbers.filter(number => plan.has(number)))
        levels.push(takeNext(plan.get(number), number, length, levels.slice(-4), familiar));

    return levels.map(({ word, answers: all }) => {
        const answers = mostFamiliar(all, word, limit, familiar);
        const extras = [...others.spell(word), ...common.spell(word)]
            .filter(extra => extra.length >= 3 && !answers.includes(extra));
        return { word, answers, extras };
    });
}

/** Full boards begin at level 100 and come ever more often, until only every sixth level is left for taking breath. */
function wantsFullBoard(level) {
    return level % 6 !== 0 && level * Math.SQRT2 % 1 < (level - 100) / 200;
}

/** One board for each set of letters, around the most familiar word that has them. */
function supply(words, board, taken, mostAnswers) {
    const known = new Set(words.map(entry => entry.word));
    const boards = [];
    const byFamiliarity = words
        .filter(entry => entry.kind === 'common' && entry.word.length >= 4 && entry.word.length <= mostLetters)
        .filter(entry => !isPlural(entry.word, known))
        .sort((a, b) => b.familiar - a.familiar);
    for (const { word } of byFamiliarity) {
        const letters = sorted(word);
        if (taken.has(letters))
            continue;
        taken.add(letters);
        const answers = board(word);
        const isLarge = answers.length >= fewestAnswers[word.length]
            && answers.filter(answer => answer.length > 2).length >= 3; // some players' boards have no shorter ones
        if (isLarge && answers.length <= mostAnswers)
            boards.push({ word, answers });
    }
    return boards;
}

/** Or another form that only adds an S. */
function isPlural(word, known) {
    return word.endsWith('S') && (known.has(word.slice(0, -1)) || word.endsWith('ES') && known.has(word.slice(0, -2)));
}

/**
 * Pairs each of these levels with the queue that its board comes from: the boards of one number of letters. Each
 * number comes as evenly as its share allows. Levels for which no board is left stay out.
 */
function planQueues(levels, boards, familiar) {
    const sizes = [4, 5, 6, 7].map(letters =>
        ({ queue: boards.filter(board => board.word.length === letters), wanted: 0, due: 0 }));
    const plan = [];
    for (const level of levels) {
        const { shares } = wheels.findLast(stage => stage.from <= level);
        const open = sizes.filter((size, i) => shares[i] > 0 && size.wanted < size.queue.length);
        if (open.length === 0)
            break;
        const total = open.reduce((sum, size) => sum + shares[sizes.indexOf(size)], 0);
        for (const size of open)
            size.due += shares[sizes.indexOf(size)] / total;
        const [next] = open.sort((a, b) => b.due - a.due);
        next.due--;
        next.wanted++;
        plan.push([level, next.queue]);
    }
    for (const { queue, wanted } of sizes)
        thinOut(queue, wanted, familiar);
    return plan;
}

/** Keeps the boards wanted, and a few to choose from: those with the most familiar words, small first. */
function thinOut(queue, wanted, familiar) {
    const kept = new Set([...queue].sort((a, b) => familiar.get(b.word) - familiar.get(a.word)).slice(0, wanted + 40));
    queue.splice(0, queue.length, ...queue.filter(board => kept.has(board)));
    queue.sort((a, b) => a.answers.length - b.answers.length);
}

/**
 * A board of about the size that suits the level, sometimes an easy one: the first that shares at most a quarter of
 * its answers with its neighbours and whose word is known well enough.
 */
function takeNext(queue, level, lastLevel, neighbours, familiar) {
    const seen = new Set(neighbours.flatMap(neighbour => neighbour.answers));
    const progress = Math.log(level / 16) / Math.log(lastLevel / 16);
    const rhythm = level * 0.618034 % 1;
    const start = Math.floor(rhythm * (0.2 + 0.8 * progress) * queue.length);

    let best = 0;
    let lowest = Infinity;
    for (let i = 0; i < 600 && lowest > 0; i++) {
        const position = start + (i % 2 ? (i + 1) / 2 : -i / 2);
        const board = queue[position];
        if (!board)
            continue;
        const share = board.answers.filter(answer => seen.has(answer)).length / board.answers.length;
        const strangeness = Math.max(0, 50 * (1 - progress) - familiar.get(board.word));
        const faults = Math.max(0, share - 0.25) * 100 + strangeness / 10;
        if (faults < lowest)
            [best, lowest] = [position, faults];
    }
    return queue.splice(best, 1)[0];
}

function mostFamiliar(answers, word, limit, familiar) {
    if (answers.length <= limit)
        return answers;
    const others = answers.filter(answer => answer !== word).sort((a, b) => familiar.get(b) - familiar.get(a));
    const kept = new Set([word, ...others.slice(0, limit - 1)]);
    return answers.filter(answer => kept.has(answer));
}

/** Lines such as "CAT: AT CAT", or just "CAT" for all that its letters spell. */
function readFirstLevels(language) {
    return fs.readFileSync(path.join(authored, language, 'levels.txt'), 'utf8')
        .split('\n')
        .map(line => line.replace(/#.*/, '').trim())
        .filter(Boolean)
        .map(line => line.split(':'))
        .map(([word, answers]) => ({ word: word.trim(), answers: answers?.trim().split(/\s+/) }));
}
