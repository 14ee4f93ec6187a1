// The English curves of Glyphora's siblings: Glyphora's own, behind a first level that each teaches its way.

import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { program } from '../lib/dotnet.mjs';
import { sorted } from './boards.mjs';

const builder = ['Crossword', 'CrosswordGenerator'].map(name => `../src/Client/Levels/Building/${name}.cs`);

/** What the curves depend on besides the words. */
export const siblingSources = ['build/words/Crosswords', ...builder];

/** The first answer runs down into the second. The game doesn't lay a first level out, so it brings this along. */
const layout = { m: '0,1,1|1,0,0', g: '2|3' };

const firstLevels = {
    Pellicot: { word: 'GYM', answers: ['MY', 'GYM'], extras: [], layout },
    Ushermoor: { word: 'BED', answers: ['BE', 'BED'], extras: [], layout },
    Orrinsby: { word: 'BED', answers: ['BE', 'BED'], extras: [] },
    Thistlewane: { word: 'CAT', answers: ['ACT', 'CAT'], extras: [] },
};

/** Pairs of a product's name and its curve. Where its first word would come again, Glyphora's first one stands. */
export async function curvesOfSiblings([spare, ...later]) {
    return Promise.all(Object.entries(firstLevels).map(async ([product, first]) => {
        const levels = later.map(level => sorted(level.word) === sorted(first.word) ? spare : level);
        return [product, [first, ...product === 'Ushermoor' ? await fitToGrid(levels) : levels]];
    }));
}

/** Ushermoor keeps a level's answers, so they have to make a crossword. Where they don't, the shortest go. */
async function fitToGrid(levels) {
    const boards = levels.map(({ word, answers }) =>
        [word, ...answers.filter(answer => answer !== word).sort((a, b) => b.length - a.length)].join(' '));
    const run = await program('build/words/Crosswords/Crosswords.csproj', builder);
    const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'crosswords-'));
    try {
        fs.writeFileSync(path.join(folder, 'boards.txt'), boards.join('\n'));
        const kept = (await run(path.join(folder, 'boards.txt'))).split('\n').map(board => board.split(' '));
        return levels.map((level, i) => ({ ...level, answers: level.answers.filter(word => kept[i].includes(word)) }));
    } finally {
        fs.rmSync(folder, { recursive: true });
    }
}
