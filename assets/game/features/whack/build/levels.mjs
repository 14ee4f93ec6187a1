// The melons' words: five a level, the odd one first.

import { oddWordJobs, oddWordSets } from '../../fair/build/lib/odd-words.mjs';
import { writeData } from '../../fair/build/lib/puzzles.mjs';

export const folder = 'minigames/whack';
export const jobs = oddWordJobs;

export async function build(outputFolder, { language }) {
    const sets = await oddWordSets('whack', language);
    writeData(outputFolder, language, 'levels.json', sets.map(words => ({ words })));
}
