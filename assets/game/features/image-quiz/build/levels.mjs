// The picture quiz's word lists. Whatever else a picture might be called, in as many letters as its answer has, has
// been looked at by somebody: it stands in no-names, or the picture is left out.

import { languages } from '#build/words/pictured.mjs';
import { keywordPackage, keywordsIn, offensiveIn } from '../../fair/build/lib/pictures.mjs';
import { prove, repeatsIn, writeData } from '../../fair/build/lib/puzzles.mjs';
import { listsIn, quizSources, quizWords } from './lib/words.mjs';

export const folder = 'minigames/ImageQuiz';
export const packages = [keywordPackage];
export const sources = quizSources;

const fewest = 400;
/**
 * Entries are compared with folded words as they stand, so they must be written in folded form.
 */
const noNamesOf = language => `game/features/image-quiz/build/no-names/${language}.txt`;

export const jobs = () => languages.map(language =>
    ({ language, sources: [noNamesOf(language), `game/words/${language}/offensive.txt`] }));

/**
 * Checks the whole list before it writes anything, so a flawed language leaves no file.
 */
export function build(outputFolder, { language }) {
    const [levels, noNames] = [quizWords(language), listsIn(noNamesOf(language))];
    const [keywordsOf, isOffensive] = [keywordsIn(language), offensiveIn(language)];
    // A rival is another keyword of the same length, letters only, that no-names doesn't list
    // under the word. An unknown icon gives no rivals here, as the check below reports it by
    // itself.
    const rivalsOf = ({ icon, word }) => (keywordsOf(icon) ?? [])
        .filter(other => other !== word && other.length === word.length && /^\p{L}+$/u.test(other))
        .filter(other => !noNames.get(word)?.includes(other));

    // All flaws are gathered first, so one failed build shows everything there is to mend.
    prove(noNamesOf(language), [
        levels.length < fewest && `${levels.length} pictures are left, and ${fewest} are needed`,
        ...repeatsIn(levels.map(({ word }) => word)).map(word => `${word} names two pictures`),
        ...levels.flatMap(level => [
            !keywordsOf(level.icon) && `nothing is known of "${level.icon}"`,
            isOffensive(level.word) && `${level.word} is offensive`,
            ...rivalsOf(level).map(other => `${level.word} might be taken for ${other}`),
        ]),
    ]);
    // The address column stays empty, hence the two commas. Nothing is quoted, so neither word nor
    // icon may hold a comma.
    const rows = levels.map(({ word, icon }) => `${word},,${icon}`);
    writeData(outputFolder, language, 'image_quiz_data.csv', ['word,address,picture', ...rows].join('\n'));
}
