// What word fill makes its boards from: themes, shapes, ways to fill each size with them, and the extra words.

import fs from 'node:fs';
import path from 'node:path';
import { read } from '#build/lib/sources.mjs';
import { wordsOf } from '#build/words/lists.mjs';
import { byLength, folderOf, languages, themeSources, themesOf } from '../../fair/build/lib/themes.mjs';
import { boards, Tiler } from './lib/tiler.mjs';

export const folder = 'minigames/WordFill';

const lessons = 'game/features/word-fill/lessons.json';
const [fewestThemes, mostWords, directivesEach, fewestDirectives] = [20, 5, 30, 100];

/** The first level of each size. */
const sizesFrom = { 6: 0, 9: 8, 12: 25, 16: 70, 20: 150 };

export const jobs = () => languages.map(language => ({ language, sources: [...themeSources(language), lessons] }));

export async function build(outputFolder, { language }) {
    const into = path.join(outputFolder, folderOf(language));
    const write = (name, text) => fs.writeFileSync(path.join(into, `${name}.json`), text);
    fs.mkdirSync(into, { recursive: true });

    const themes = await themesOf(language);
    const tiler = new Tiler();
    const configurations = Object.keys(boards).map(size => [size, configurationsOf(Number(size), themes, tiler)]);
    const taught = JSON.parse(read(lessons))[language].flatMap(({ extra }) => extra?.word ?? []);
    const words = (await wordsOf(language)).filter(({ kind }) => kind !== 'rare').map(({ word }) => word);

    write('word_fill_categories',
        JSON.stringify(themes.map(theme => [theme.title, ...byLength(theme).map(group => group.join('-'))])));
    write('word_fill_configurations', JSON.stringify(Object.fromEntries(configurations)));
    write('shape_def', JSON.stringify(tiler.definitions()));
    write('word_fill_words', JSON.stringify([...new Set([...words, ...taught])].map(word => word.toLowerCase())));
    if (language === 'en')
        write('word_fill_levels', `[${Array.from({ length: 600 }, level).join(',')}]`);
}

/** From five seconds a cell to three. A time is written with its decimal point. */
function level(_, number) {
    const size = Object.keys(sizesFrom).findLast(size => sizesFrom[size] <= number);
    return `${(size * (5 - 2 * number / 599)).toFixed(1)},${size}`;
}

function configurationsOf(size, themes, tiler) {
    const supports = lengths => theme => lengths.every(length =>
        byLength(theme)[length - 3].length >= lengths.filter(other => other === length).length);
    const kept = sums(size).filter(lengths =>
        lengths.length <= mostWords && themes.filter(supports(lengths)).length >= fewestThemes);

    // A board of one word is no puzzle, unless the language has no other.
    const several = kept.filter(lengths => lengths.length > 1);
    const found = (several.length > 0 ? several : kept)
        .map(lengths => [lengths.join('+'), ...tiler.directives(size, lengths, directivesEach)]);
    const directives = found.reduce((sum, configuration) => sum + configuration.length - 1, 0);
    if (directives < (size >= 12 ? fewestDirectives : 1))
        throw new Error(`Word fill has only ${directives} ways to fill ${size} cells.`);
    return found.map(configuration => configuration.join('|'));
}

/** All ways to add up to a size from lengths of 3 to 8, each in rising order. */
function sums(size, least = 3) {
    return size === 0 ? [[]] : [3, 4, 5, 6, 7, 8].filter(length => length >= least && length <= size)
        .flatMap(length => sums(size - length, length).map(rest => [length, ...rest]));
}
