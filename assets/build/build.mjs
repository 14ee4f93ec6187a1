// Makes the game's resources in build/assets. A step is a script beside this one, a folder with a build.mjs in it, or
// a script in a feature's folder "build". README.md in assets says what a step exports.

import { exec } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { inspect, promisify } from 'node:util';
import { cached, trimCache } from './lib/cache.mjs';
import { lock } from './lib/lock.mjs';
import { publish } from './lib/output.mjs';
import { making } from './lib/progress.mjs';
import { assets, features, fingerprint, hashOf, namesIn, readOr, withImports } from './lib/sources.mjs';
import { runOnWorker } from './lib/workers.mjs';

const output = path.join(assets, '..', 'build', 'assets');
const work = path.join(assets, '..', 'build', 'assets-work');

fs.mkdirSync(work, { recursive: true });
fs.mkdirSync(path.join(output, 'content'), { recursive: true }); // the server wants it, even empty

const unlock = await lock(path.join(work, 'lock'));
try {
    const start = new Date();
    const stamp = path.join(output, '.made'); // tells MSBuild that nothing has changed since
    fs.rmSync(stamp, { force: true });

    await installPackages();
    const files = await allOf(findSteps().map(run));
    publish(withLinks(files.flat()), output, path.join(work, 'published.json'));
    trimCache();

    fs.writeFileSync(stamp, '');
    fs.utimesSync(stamp, start, start); // what was edited meanwhile is still to be made
} catch (error) {
    // What was foreseen says all in one sentence; anything else needs the place where it happened.
    const reason = error.constructor === Error && !error.code ? error.message : inspect(error);
    console.error(reason.replace(/^/gm, 'Assets: error: ')); // the form that MSBuild shows however quiet it is
    process.exitCode = 1;
} finally {
    unlock();
}

function findSteps() {
    const shared = namesIn('build').map(entry => {
        const { name, ext } = path.parse(entry);
        return { name, home: name, script: ext ? `build/${entry}` : `build/${entry}/build.mjs` };
    });
    const own = features().flatMap(feature => namesIn(`${feature}/build`).map(entry => ({
        name: `${path.basename(feature)}/${path.parse(entry).name}`,
        home: feature,
        script: `${feature}/build/${entry}`,
    })));
    return [...shared, ...own].filter(({ script }) =>
        script.endsWith('.mjs') && script !== 'build/build.mjs' && fs.existsSync(path.join(assets, script)));
}

/** The files that a step contributes. */
async function run({ name, home, script }) {
    const url = pathToFileURL(path.join(assets, script)).href;
    const { files, build, jobs = () => [{}], folder = home, sources = [], packages } = await import(url);
    if (!build)
        return await files?.() ?? [];

    const step = fingerprint([...withImports(script), ...sources], packages);
    const made = await allOf((await jobs()).map(async ({ origin = script, ...job }) => {
        const key = hashOf(step, JSON.stringify(job), fingerprint(job.sources ?? [], []));
        const result = await cached(key, into => making(name, () => runOnWorker(url, into, { origin, ...job })));
        return result.files.map(file =>
            ({ name: path.posix.join(folder, file), made: path.join(result.folder, file), origin }));
    }));
    return made.flat();
}

/** A file that is the `same` as one that a job has made is that file under a second name. */
function withLinks(files) {
    const made = new Map(files.map(file => [file.name, file.made]));
    return files.map(({ same, ...file }) => {
        if (same && !made.get(same))
            throw new Error(`${file.origin}: ${file.name} is to be the same as ${same}, which no step makes.`);
        return same ? { ...file, made: made.get(same) } : file;
    });
}

/** Lets the others finish when one fails: what they make is kept for the next try. */
async function allOf(promises) {
    await Promise.allSettled(promises);
    return Promise.all(promises);
}

async function installPackages() {
    const installed = path.join(assets, 'node_modules', '.installed');
    const wanted = hashOf(fs.readFileSync(path.join(assets, 'package-lock.json')));
    if (readOr(installed, '') === wanted)
        return;

    try {
        const command = 'npm ci --include=dev --no-progress --prefer-offline';
        await making('packages', () => promisify(exec)(command, { cwd: assets }));
    } catch (error) {
        const reason = `${error.stderr}`.split('\n').slice(0, 5).join('\n');
        throw new Error(`"npm ci" could not install their packages. It needs the network, once.\n${reason}`);
    }
    fs.writeFileSync(installed, wanted);
}
