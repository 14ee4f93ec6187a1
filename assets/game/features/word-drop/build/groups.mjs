// The scoops' words. They fall one by one, so what belongs must be known beforehand: it is always food or drink.

import { oddWordJobs, oddWordSets } from '../../fair/build/lib/odd-words.mjs';
import { writeData } from '../../fair/build/lib/puzzles.mjs';

export const folder = 'minigames/worddrop';
export const jobs = oddWordJobs;

export async function build(outputFolder, { language }) {
    writeData(outputFolder, language, 'word_data.json', await oddWordSets('drop', language, 'food'));
}
