// What the server hands out under /files/: all the folders "content" in one. A feature's own steps add what is made.

import { everywhere, filesIn } from './lib/sources.mjs';

export function files() {
    return everywhere('content').flatMap(folder =>
        filesIn(folder).map(file => ({ name: `content${file.slice(folder.length)}`, origin: file })));
}
