// The bee's questions for the server: a picture, its word and three wrong spellings. The short words come first.

import fs from 'node:fs';
import path from 'node:path';
import { hashOf } from '#build/lib/sources.mjs';
import { misspell, misspellingCheck, slipsIn, spellingPackages } from '#build/words/misspellings.mjs';
import { languages, pictured, picturedList } from '#build/words/pictured.mjs';

export const packages = spellingPackages;
export const sources = [picturedList];

const [wanted, shortest, longest] = [400, 5, 12];

export const jobs = () => languages.map(language => ({ language, sources: [`game/words/${language}/offensive.txt`] }));

export function build(outputFolder, { language }) {
    const isWrong = misspellingCheck(language);
    const all = pictured()
        .map(({ icon, names }) => ({ icon, word: names[language] ?? '' }))
        .filter(({ word }) => word.length >= shortest && word.length <= longest)
        .map(({ icon, word }) => ({ icon, word, ...mistakes(word, slipsIn(language, word), isWrong) }))
        .filter(question => question.wrong);
    if (all.length < wanted)
        throw new Error(`${picturedList} gives ${all.length} questions in "${language}", and ${wanted} are needed.`);

    const questions = all.sort((a, b) => a.oddness - b.oddness).slice(0, wanted)
        .sort((a, b) => a.word.length - b.word.length || chance(a.word) - chance(b.word))
        .map(({ icon, word, wrong }) => ({ picture: `bee-${icon}.png`, word, wrong }));
    fs.writeFileSync(path.join(outputFolder, `questions-${language}.json`), JSON.stringify(questions));
}

/**
 * Three slips in three places would be outvoted letter by letter. So in most questions, two or all three of the wrong
 * spellings share one.
 */
function mistakes(word, slips, isWrong) {
    const alone = slip => misspell(word, slip);
    const usable = slips.filter(slip => isWrong(alone(slip)) && !/(.)\1\1/.test(alone(slip)))
        .sort((a, b) => a.rank - b.rank || chance(alone(a)) - chance(alone(b)));
    const apart = [];
    for (const slip of usable)
        if (apart.every(other => slip.end < other.start || other.end < slip.start || areNeighbours(slip, other)))
            apart.push(slip);

    const [a, b, c] = apart;
    const plans = [[[a], [b], [c]], [[a], [b], [a, b]], [[a], [a, b], [a, c]]].slice(0, word.length < 8 ? 2 : 3);
    const first = c?.rank > b?.rank ? 1 : chance(word) % plans.length;
    for (const plan of [plans[first], ...plans].filter(plan => plan.flat().every(Boolean))) {
        const wrong = plan.map(some => misspell(word, ...some));
        if (wrong.every(isWrong) && new Set([word, ...wrong]).size === 4)
            return { wrong, oddness: a.rank + b.rank };
    }
    return {};
}

/** They touch, but each has letters of its own. */
const areNeighbours = (a, b) => a.start < a.end && b.start < b.end && (a.end === b.start || b.end === a.start);

const chance = text => parseInt(hashOf(text).slice(0, 6), 16);
