// The icons come with the game, too: a list of games downloads none.

import { siblings } from './siblings.mjs';

const origin = 'game/features/game-of-the-day/build/siblings.mjs';

export const files = () => siblings.map(({ name }) => name.toLowerCase()).map(name =>
    ({ name: `pictures/precached/networkgameicon${name}.webp`, same: `content/network_games/${name}.webp`, origin }));
