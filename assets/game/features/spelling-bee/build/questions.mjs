// The bee's questions for the server: a picture, its word and three wrong spellings. The short words come first.

import fs from 'node:fs';
import path from 'node:path';
import { hashOf, read } from '#build/lib/sources.mjs';
import { misspellingCheck, spellingPackages } from '#build/words/misspellings.mjs';
import { languages, pictured, picturedList } from '#build/words/pictured.mjs';

export const packages = spellingPackages;
export const sources = [picturedList];

const [wanted, shortest, longest] = [400, 5, 12];

const listOf = language => `game/features/spelling-bee/build/spellings/${language}.txt`;

/**
 * Each language is a job of its own, with its spellings and its offensive words as sources.
 */
export const jobs = () =>
    languages.map(language => ({ language, sources: [listOf(language), `game/words/${language}/offensive.txt`] }));

/**
 * Checks the whole list before it writes, so a bad line stops the build and leaves no new file for
 * that language.
 */
export function build(outputFolder, { language }) {
    const [list, isWrong] = [listOf(language), misspellingCheck(language)];
    // Finds the picture by its word. The list's words are put in capitals before the lookup, so
    // these names must be in capitals too.
    const icons = new Map(pictured().map(({ icon, names }) => [names[language], icon]));
    const questions = read(list).split('\n').filter(line => line !== '' && !line.startsWith('#')).map(line => {
        const [word, ...wrong] = line.toUpperCase().trim().split(/\s+/);
        if (!icons.has(word) || word.length < shortest || word.length > longest)
            throw new Error(`${list}: ${word} needs a picture, and ${shortest} to ${longest} letters.`);
        // The set holds four only if the three differ from each other and from the word itself.
        if (wrong.length !== 3 || new Set([word, ...wrong]).size !== 4 || !wrong.every(isWrong))
            throw new Error(`${list}: ${word} needs three different spellings that are no words.`);
        return { picture: `bee-${icons.get(word)}.png`, word, wrong };
    });
    // The second test catches a word that is asked twice, which the count alone would miss.
    if (questions.length !== wanted || new Set(questions.map(({ word }) => word)).size !== wanted)
        throw new Error(`${list} must ask for ${wanted} different words.`);

    // Words of equal length are ordered by their hash, which mixes the alphabet but gives the same
    // order in each build.
    questions.sort((a, b) => a.word.length - b.word.length || chance(a.word) - chance(b.word));
    fs.writeFileSync(path.join(outputFolder, `questions-${language}.json`), JSON.stringify(questions));
}

/**
 * Six hexadecimal digits stay below 16,777,216, which a number holds exactly.
 */
const chance = text => parseInt(hashOf(text).slice(0, 6), 16);
