// Every sound and all music, played by our own small orchestra (Sound) from the recipes in game/sound.

import { execFileSync } from 'node:child_process';
import path from 'node:path';

export const sources = ['build/Sound', 'game/sound'];
export const packages = [];

export function build(outputFolder) {
    const project = path.join(import.meta.dirname, 'Sound');
    const quiet = { stdio: ['ignore', 'pipe', 'inherit'], env: environment() };
    try {
        execFileSync('dotnet', ['build', project, '-c', 'Release', '-v', 'q', '-nologo', '-nodeReuse:false',
            '-p:UseSharedCompilation=false'], quiet);
    } catch (error) {
        throw new Error(`The synthesiser does not build:\n${error.stdout}`);
    }
    execFileSync('dotnet', [path.join(project, 'bin', 'Sound.dll'), outputFolder], quiet);
}

/** The asset build is often started by MSBuild, whose own settings would confuse the one started here. */
function environment() {
    return Object.fromEntries(Object.entries(process.env).filter(([name]) => !name.startsWith('MSBUILD')));
}
