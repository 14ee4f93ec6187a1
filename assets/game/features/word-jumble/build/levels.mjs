// The jumble's themes by word length, and its levels: two short words at first, and all four lengths in the end.

import { readWords } from '#build/words/lists.mjs';
import { fold } from '#build/words/spellings.mjs';
import { prove, repeatsIn, writeData } from '../../fair/build/lib/puzzles.mjs';
import { languages, themeSources, themesOf } from '../../fair/build/lib/themes.mjs';

export const folder = 'minigames/WordJumble';

const lengths = [4, 5, 6, 7];

/** Pairs of the same letters that both fit a theme. Neither is asked for: who spells the other one is right, too. */
const twins = {
    en: 'LEMON MELON POLO POOL PASTA TAPAS SACK CASK SLIDE SIDLE',
    es: 'PASTA TAPAS ANDAR NADAR AVION NAVIO',
    fr: 'LECTEUR LECTURE RECIT ECRIT BRODER BORDER RAPER PARER',
    de: 'POLO POOL',
};

/** From which level on which lengths come, in turn. */
const stages = [
    [0, ['4-5']],
    [10, ['4-5', '4-6', '5-6']],
    [30, ['4-5-6', '5-6', '4-7']],
    [75, ['4-5-6', '4-5-7', '4-6-7']],
    [150, ['4-6-7', '5-6-7', '4-5-6-7']],
    [300, ['4-5-6-7']],
];

export const jobs = () => languages.map(language => ({ language, sources: themeSources(language) }));

export async function build(outputFolder, { language }) {
    const themes = await themesOf(language);
    const ambiguous = new Set(twins[language].split(' '));
    const wordsOf = ({ words }, length) =>
        words.filter(word => word.length === length && !ambiguous.has(word)).join('-');
    prove(`The jumble in "${language}"`, themes.flatMap(theme =>
        lengths.map(length => !wordsOf(theme, length) && `${theme.title} has no word of length ${length}`)));
    writeData(outputFolder, language, 'word_data.json', Object.fromEntries(themes.map(theme =>
        [theme.title, Object.fromEntries(lengths.map(length => [length, wordsOf(theme, length)]))])));
    writeData(outputFolder, language, 'refused.json',
        readWords(language, 'offensive').map(entry => fold(entry, language)));

    if (language === 'en')
        writeData(outputFolder, language, 'level_data.json', { ...levels().map(WordLength => ({ WordLength })) });
}

function levels() {
    prove('The jumble', stages.flatMap(([, turns]) => turns).map(turn => {
        const asked = turn.split('-').map(Number);
        const isUnfit = repeatsIn(asked).length > 0 || asked.some(length => !lengths.includes(length));
        return isUnfit && `${turn} asks twice for a length, or for one that not all themes have`;
    }));
    return Array.from({ length: 600 }, (_, level) => {
        const [, turns] = stages.findLast(([first]) => first <= level);
        return turns[level % turns.length];
    });
}
