// The outline of each cover's emblem, in a square of 512. The game gilds them itself.
import fs from 'node:fs';
import path from 'node:path';
import { read } from '#build/lib/sources.mjs';

const catalogue = 'game/features/library/books.tsv';

export const packages = ['@iconify-json/game-icons'];
export const sources = [catalogue];

export async function build(outputFolder) {
  const { icons } = JSON.parse(read('node_modules/@iconify-json/game-icons/icons.json'));
  const emblems = {};
  // Skips the header row. Books that share an emblem share one entry, since the emblem is the key.
  for (const line of read(catalogue).trim().split(/\r?\n/).slice(1)) {
    const [, title, , , , emblem] = line.split('\t');
    // Takes the first path's `d`; further paths are left out. The space before it keeps `id="..."`
    // from matching. An unknown icon gives undefined, which stops the build below.
    emblems[emblem] = / d="([^"]+)"/.exec(icons[emblem]?.body ?? '')?.[1];
    if (!emblems[emblem]) throw new Error(`${catalogue}: the package has no "${emblem}" for "${title}".`);
  }
  fs.writeFileSync(path.join(outputFolder, 'emblems.json'), JSON.stringify(emblems));
}
