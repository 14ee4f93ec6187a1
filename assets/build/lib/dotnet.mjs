// Programs in C# that make assets.

import { execFile } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { promisify } from 'node:util';
import { cached } from './cache.mjs';
import { making } from './progress.mjs';
import { assets, fingerprint, hashOf } from './sources.mjs';

/**
 * Builds a project, unless it was built from the same sources before, and returns a function that runs it with
 * arguments and gives what it printed. Its assembly is named as its file.
 */
export async function program(project, sources = []) {
    const { name, dir } = path.posix.parse(project);
    const key = hashOf('program', fingerprint([dir, ...sources], []));
    const { folder } = await cached(key, into => making(`the program ${name}`, async () => {
        const scraps = path.join(into, 'scraps');
        await dotnet('build', path.join(assets, project), '-c', 'Release', '-o', into, '--artifacts-path', scraps,
            '-v', 'q', '-nologo', '-nodeReuse:false', '-p:UseSharedCompilation=false', '-p:MakeAssets=false');
        fs.rmSync(scraps, { recursive: true });
    }));
    return (...args) => dotnet(path.join(folder, `${name}.dll`), ...args);
}

async function dotnet(...args) {
    // The asset build is often started by MSBuild, whose own settings would confuse the one started here.
    const env = Object.fromEntries(Object.entries(process.env).filter(([name]) => !name.startsWith('MSBUILD')));
    try {
        return (await promisify(execFile)('dotnet', args, { env, maxBuffer: Infinity })).stdout;
    } catch (error) {
        throw new Error(`${error.message}${error.stdout ?? ''}`.trim());
    }
}
