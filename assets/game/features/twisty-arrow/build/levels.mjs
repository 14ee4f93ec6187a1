// The target's words: below a header, five a line, the odd one first.

import { oddWordJobs, oddWordSets } from '../../fair/build/lib/odd-words.mjs';
import { writeData } from '../../fair/build/lib/puzzles.mjs';

export const folder = 'minigames/twistyarrow';
export const jobs = oddWordJobs;

export async function build(outputFolder, { language }) {
    const sets = await oddWordSets('arrows', language);
    writeData(outputFolder, language, 'word_level_list.txt', ['bad,target,target,target,target', ...sets].join('\n'));
}
