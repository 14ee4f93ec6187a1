// Names all that the game has from npm packages. What package.json lists as a devDependency is a tool, of which the
// game has nothing. The libraries are named by libraries.mjs.

import { exists, read } from '../lib/sources.mjs';
import { notice } from './notice.mjs';

const readJson = file => JSON.parse(read(file));
const isAddress = text => /^https?:/.test(text);

export function files() {
    return Object.keys(readJson('package.json').dependencies).map(name => {
        const folder = `node_modules/${name}`;
        const { version, author, homepage, repository, license } = readJson(`${folder}/package.json`);
        const icons = exists(`${folder}/info.json`) ? readJson(`${folder}/info.json`) : undefined;
        return notice(folder, {
            name, version, title: icons?.name, licence: license,
            by: icons?.author.name ?? author?.name ?? author,
            home: [icons?.author.url, homepage, repository?.url, repository].find(isAddress),
        });
    });
}
