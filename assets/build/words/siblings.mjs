// The English curves of Glyphora's siblings: Glyphora's own, behind a first level that each teaches its way.

import { sorted } from './boards.mjs';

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
    return Object.entries(firstLevels).map(([product, first]) =>
        [product, [first, ...later.map(level => sorted(level.word) === sorted(first.word) ? spare : level)]]);
}
