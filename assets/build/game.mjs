// What we wrote ourselves and the game reads as it is: texts, tuning. The rest of game/ goes through other steps.

import fs from 'node:fs';
import path from 'node:path';

export const sources = ['game'];
export const packages = [];

const elsewhere = ['definitions', 'pictures.json', 'sound', 'words'];

export function build(outputFolder) {
    const game = path.join(import.meta.dirname, '..', 'game');
    for (const name of fs.readdirSync(game))
        if (!elsewhere.includes(name))
            fs.cpSync(path.join(game, name), path.join(outputFolder, name), { recursive: true });
}
