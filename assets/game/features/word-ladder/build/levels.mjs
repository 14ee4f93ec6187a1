// The ladder's words, and 600 levels found among them. Its keyboard has the letters from A to Z and no others.

import { wordsOf } from '#build/words/lists.mjs';
import { prove, repeatsIn, writeData } from '../../fair/build/lib/puzzles.mjs';
import { languages } from '../../fair/build/lib/themes.mjs';

export const folder = 'minigames/WordLadder';

const [count, lengths, alphabet] = [600, [3, 4, 5], [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ']];

/** How many steps the levels take, in turn. */
const turns = [2, 3, 4, 3, 2, 3, 5, 4];

export const jobs = () => languages.map(language => ({ language, sources: [`game/words/${language}`] }));

export async function build(outputFolder, { language }) {
    // The most familiar come first. Filtering keeps this order, and choose relies on it for its
    // starts and its ranks.
    const words = (await wordsOf(language)).filter(({ word, kind }) => kind !== 'rare' && /^[A-Z]{3,5}$/.test(word))
        .sort((a, b) => b.familiar - a.familiar);
    const ofKind = kind => words.filter(entry => entry.kind === kind).map(({ word }) => word);
    for (const kind of ['common', 'uncommon'])
        for (const length of lengths)
            writeData(outputFolder, language, `${kind}_words/${length}.json`,
                ofKind(kind).filter(word => word.length === length).sort());

    // Two sets with two uses: a tap may lead to any known word, but the ladders themselves are
    // searched among common words only.
    const [known, common] = [new Set(words.map(({ word }) => word)), ofKind('common')];
    // Safe means that each letter can be changed to give a known word, as CAT does with BAT, COT
    // and CAR.
    const isSafe = word => [...word].every((_, at) => changesOf(word, at, known).length > 0);
    const stepsFrom = searchIn(new Set(common));
    // Only starts have to be safe; goals may be any common word.
    const levels = choose(common.filter(isSafe), common, stepsFrom);

    prove(`The ladder in ${language}`, [
        levels.length < count && `${levels.length} levels are too few`,
        ...repeatsIn(levels.map(String)).map(level => `${level} stands twice`),
        ...levels.flatMap(([start, goal]) => [
            !isSafe(start) && `a tap on ${start} loses`,
            !turns.includes(stepsFrom(start).get(goal)) && `${start} is not 2 to 5 steps from ${goal}`,
        ]),
    ]);
    writeData(outputFolder, language, 'word_ladder_levels.csv', ['start,required', ...levels].join('\n'));
}

/** The most familiar words start, each in its turn. A goal is familiar, seldom used, and needs one detour at most. */
function choose(starts, common, stepsFrom) {
    const place = new Map(common.map((word, i) => [word, i]));
    const [levels, taken, uses] = [[], new Set(), new Map()];
    // Some turns find no goal, so the number of turns is limited, too. If that ends the loop
    // early, the check on the count reports it.
    for (let turn = 0; levels.length < count && turn < 10 * count; turn++) {
        // At most the first 300 starts take turns. The steps go by the levels found, not by the
        // turn, so after a failure the next start tries the same number of steps.
        const [start, steps] = [starts[turn % Math.min(starts.length, count / 2)], turns[levels.length % turns.length]];
        const apart = goal => [...goal].filter((letter, at) => letter !== start[at]).length;
        // The lowest cost wins. A goal of rank 50 that was used once and needs a detour costs 50 +
        // 300 + 1000 = 1350, so an unused, direct one of rank 900 is preferred.
        const cost = goal => place.get(goal) + 300 * (uses.get(goal) ?? 0) + 1000 * (steps - apart(goal));
        // Five steps need at least four differing letters, so a start of three letters finds no
        // goal on such a turn.
        const [goal] = [...stepsFrom(start)]
            .filter(([word, far]) => far === steps && apart(word) >= Math.max(2, steps - 1) && !taken.has(start + word))
            .map(([word]) => word).sort((a, b) => cost(a) - cost(b));
        if (goal) {
            levels.push([start, goal]);
            // Both directions are taken, so no level is an earlier one reversed.
            taken.add(start + goal).add(goal + start);
            uses.set(goal, (uses.get(goal) ?? 0) + 1);
        }
    }
    return levels;
}

/** Makes a search that tells the fewest steps from a start to each word that is near enough. */
function searchIn(words) {
    // Worked out once for all searches. A start must itself be among these words, or it has no
    // neighbours to go through.
    const neighbours = new Map([...words]
        .map(word => [word, [...word].flatMap((_, at) => changesOf(word, at, words))]));
    return start => {
        const steps = new Map([[start, 0]]);
        // A Map's loop also reaches entries added while it runs, so this is a breadth-first
        // search, and the first number set for a word is its fewest steps. Words at the largest
        // number of turns, 5, are not followed further.
        for (const [word, far] of steps)
            for (const next of far < Math.max(...turns) ? neighbours.get(word) : [])
                if (!steps.has(next))
                    steps.set(next, far + 1);
        return steps;
    };
}

function changesOf(word, at, words) {
    return alphabet.map(letter => word.slice(0, at) + letter + word.slice(at + 1))
        .filter(other => other !== word && words.has(other));
}
