// Each country's two letters and its three, as "US<TAB>USA". The game runs without culture data.

import fs from 'node:fs';
import path from 'node:path';
import { read } from '#build/lib/sources.mjs';

export const packages = ['i18n-iso-countries'];

export async function build(outputFolder) {
    const codes = JSON.parse(read('node_modules/i18n-iso-countries/codes.json'));
    const lines = codes.map(([two, three]) => `${two}\t${three}`);
    fs.writeFileSync(path.join(outputFolder, 'countries.tsv'), lines.join('\n'));
}
