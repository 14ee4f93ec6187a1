// Every sound and all music, played by our own small orchestra (Sound) from the recipes in game/sound and in each
// feature's Sounds.cs. A sound is played again only when its own recipe has changed, or the synthesiser.

import { program } from './lib/dotnet.mjs';
import { everywhere, refuseDoubles } from './lib/sources.mjs';

export const sources = ['build/Sound'];
export const packages = [];

let built;
const synthesiser = () => built ??= program('build/Sound/Sound.csproj', ['game/sound', ...everywhere('Sounds.cs')]);

export async function jobs() {
    const run = await synthesiser();
    const recipes = JSON.parse(await run());
    refuseDoubles('sound', recipes);
    return recipes;
}

export async function build(outputFolder, { name }) {
    const run = await synthesiser();
    await run(name, outputFolder);
}
