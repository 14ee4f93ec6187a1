// The outlines on the clubs' shields and crests, as "name<TAB>path" in a square of 512. The game gilds them itself.
// They are from the Game Icons collection by Lorc, Delapouite and others (CC BY 3.0), which the game has to say.

import fs from 'node:fs';
import path from 'node:path';
import { read } from '#build/lib/sources.mjs';

export const packages = ['@iconify-json/game-icons'];

const names = `acorn anchor bee butterfly castle chess-knight clover crown cut-diamond dolphin dove flame fleur-de-lys
    fox-head hearts key laurels lion moon oak-leaf open-book paw-print pine-tree round-star sailboat
    shiny-apple stag-head sun`.split(/\s+/);

export async function build(outputFolder) {
    const { icons } = JSON.parse(read('node_modules/@iconify-json/game-icons/icons.json'));
    const lines = names.map(name => {
        const outline = icons[name]?.body.match(/ d="([^"]+)"/)?.[1];
        if (!outline)
            throw new Error(`The clubs ask for the outline "${name}", which the package does not have.`);
        return `${name}\t${outline}`;
    });
    fs.writeFileSync(path.join(outputFolder, 'charges.tsv'), lines.join('\n'));
}
