// The chains. They are written by hand, three words each and parted by commas.

import { wordsInDictionaries } from '#build/words/german.mjs';
import { fold, spellingsOf } from '#build/words/spellings.mjs';
import { linesOf, prove, repeatsIn, writeData } from '../../fair/build/lib/puzzles.mjs';
import { englishEntries } from '../../fair/build/lib/senses.mjs';
import { languages } from '../../fair/build/lib/themes.mjs';

export const folder = 'minigames/WordChain';

const fewest = { en: 400, es: 200, fr: 200, de: 200 };

const fileOf = language => `game/features/word-chain/build/chains/${language}.txt`;

export const jobs = () =>
    languages.map(language => ({ language, sources: [fileOf(language), `game/words/${language}`] }));

export async function build(outputFolder, { language }) {
    const known = await spellingsOf(language);
    // A line may hold several chains. Each is folded like the known words, so that the lookups
    // below can match, and then split at its spaces.
    const chains = linesOf(fileOf(language)).flatMap(line => line.split(', '))
        .map(chain => fold(chain, language).split(' '));
    // Both joins of every chain count as compounds, whether a dictionary has them or not: RAIN BOW
    // TIE adds RAINBOW and BOWTIE. A new chain can thereby give an older one a second answer.
    const compounds = new Set([
        ...compoundsOf(language, known), ...chains.flatMap(([first, answer, last]) => [first + answer, answer + last]),
    ]);
    // No answer may be longer than 8 letters, so longer words can't be rivals and needn't be tried
    // for each chain.
    const middles = [...known].filter(word => word.length <= 8);

    // Only the outer words are compared here, so two chains with the same ends are reported even
    // if their answers differ.
    prove(fileOf(language), [
        chains.length < fewest[language] && `${chains.length} chains are too few`,
        ...repeatsIn(chains.map(([first, , last]) => `${first} … ${last}`)).map(ends => `${ends} stands twice`),
        ...chains.flatMap(chain => flawsOf(chain).filter(Boolean).map(flaw => `${chain.join(' ')} ${flaw}`)),
    ]);
    writeData(outputFolder, language, 'word_data.json', chains);

    function flawsOf([first, answer, last, ...more]) {
        // A rival must join on both sides: for RAIN BOW TIE, another word of three letters counts
        // only if it makes a compound after RAIN and also before TIE.
        const joins = word => word !== answer && compounds.has(first + word) && compounds.has(word + last);
        const rivals = middles.filter(word => word.length === answer.length && joins(word));
        return [
            (!last || more.length > 0) && 'is not three words',
            (!known.has(answer) || answer.length < 3 || answer.length > 8) && 'has an unknown or unfit answer',
            ![first, last].every(word => known.has(word)) && 'has an unknown or unfit end',
            rivals.length > 0 && `is also joined by ${rivals.join(', ')}`,
        ];
    }
}

/** Written as one word. Of the set phrases of Spanish and French we know only those in our own chains. */
function compoundsOf(language, known) {
    const all = language === 'en' ? [...known, ...englishEntries()]
        : language === 'de' ? [...wordsInDictionaries().forms]
        : [];
    // Joins are made without any sign between the words, so ICE-CREAM has to become ICECREAM to be
    // found. A space is kept, and an entry with one matches no join of single words.
    return all.map(compound => compound.toUpperCase().replace(/[-_]/g, ''));
}
