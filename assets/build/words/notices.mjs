// The licences of the packages whose words are shipped, as they ask for.

import fs from 'node:fs';
import path from 'node:path';

const installed = path.join(import.meta.dirname, '../../node_modules');

export function writeNotices(packages, folder) {
    fs.mkdirSync(folder, { recursive: true });
    for (const name of packages) {
        const source = path.join(installed, name);
        const { version, license } = JSON.parse(fs.readFileSync(path.join(source, 'package.json'), 'utf8'));
        const texts = fs.readdirSync(source)
            .filter(file => /^(licen[cs]e|notice|copyright|third_party)/i.test(file))
            .map(file => fs.readFileSync(path.join(source, file), 'utf8').trim());
        if (texts.length === 0)
            throw new Error(`${name} brings no licence text to ship.`);
        const title = `${name} ${version} (${license}) gave words to this game's lists.`;
        fs.writeFileSync(path.join(folder, `${name.replace(/^@/, '').replace('/', '-')}.txt`), [title, ...texts].join('\n\n') + '\n');
    }
}
