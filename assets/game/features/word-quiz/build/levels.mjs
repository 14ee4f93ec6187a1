// The word quiz's clues. They are written by hand, a line each: the answer, a space, the clue.

import { wordsOf } from '#build/words/lists.mjs';
import { fold, spellingsOf } from '#build/words/spellings.mjs';
import { linesOf, prove, repeatsIn, writeData } from '../../fair/build/lib/puzzles.mjs';
import { englishSenses } from '../../fair/build/lib/senses.mjs';
import { languages } from '../../fair/build/lib/themes.mjs';

export const folder = 'minigames/WordQuiz';

const [longestClue, fewest] = [90, { en: 600, es: 300, fr: 300, de: 300 }];

const fileOf = language => `game/features/word-quiz/build/clues/${language}.txt`;

export const jobs = () =>
    languages.map(language => ({ language, sources: [fileOf(language), `game/words/${language}`] }));

export async function build(outputFolder, { language }) {
    const known = await spellingsOf(language);
    const rivalsOf = language === 'en' ? await englishRivals() : () => [];
    const puzzles = linesOf(fileOf(language)).map(line => line.split(/ (.*)/))
        .map(([word, clue]) => [fold(word, language), '', clue]);

    prove(fileOf(language), [
        puzzles.length < fewest[language] && `${puzzles.length} clues are too few`,
        ...repeatsIn(puzzles.map(([word]) => word)).map(word => `${word} stands twice`),
        ...puzzles.flatMap(([word, , clue]) => [
            (!known.has(word) || word.length < 3 || word.length > 8) && `${word} is unknown or unfit`,
            clue.length > longestClue && `${word} has too long a clue`,
            wordsIn(fold(clue, language)).some(said => betrays(said, word)) && `${word} has its stem in its clue`,
            ...rivalsOf(word, clue).map(rival => `${word} could be ${rival} as well`),
        ]),
    ]);
    writeData(outputFolder, language, 'word_data.json', puzzles);
}

const wordsIn = text => text.toUpperCase().match(/\p{L}+/gu) ?? [];

/** BAKER betrays BAKERY, and SEEHUND betrays HUND. Three letters stand inside too many words by chance. */
function betrays(said, word) {
    const stem = word.slice(0, Math.max(4, word.length - 2));
    return word.length > 3 ? said.startsWith(stem) || said.endsWith(word) : said.startsWith(word);
}

/** Synonyms of the same length that a player may know: in the word's first sense, and in those that a clue is near. */
async function englishRivals() {
    const senses = englishSenses();
    const familiar = new Set((await wordsOf('en')).filter(({ kind }) => kind !== 'rare').map(({ word }) => word));
    return (word, clue) => {
        const telling = new Set(wordsIn(clue).filter(said => said.length > 4));
        const meant = (senses.get(word) ?? [])
            .filter(({ gloss }, place) => place === 0 || wordsIn(gloss).some(said => telling.has(said)));
        return [...new Set(meant.flatMap(({ words }) => words))]
            .filter(other => other !== word && other.length === word.length && familiar.has(other));
    };
}
