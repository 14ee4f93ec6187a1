// What we wrote ourselves and the game reads as it is: tuning, a feature's data. The rest goes through other steps.

import { features, filesIn, namesIn } from './lib/sources.mjs';

const elsewhere = ['content', 'pictures.json', 'texts'];

export function files() {
    return [
        ...allBut('game', [...elsewhere, 'definitions', 'features', 'sound', 'words']),
        ...features().flatMap(feature => allBut(feature, [...elsewhere, 'build', 'Sounds.cs'])),
    ].map(file => ({ name: file, origin: file }));
}

function allBut(folder, others) {
    return namesIn(folder).filter(name => !others.includes(name)).flatMap(name => filesIn(`${folder}/${name}`));
}
