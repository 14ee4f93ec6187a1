// Makes the game's resources. Each step is a script beside this one, or a folder with a build.mjs in it, and fills the
// folder of its own name under build/assets. It says what it is made of, and runs again only when that has changed:
//
//   export const sources = ['game/pictures.json'];          files and folders under assets/; its own script is known
//   export const packages = ['@iconify-json/fluent-emoji']; npm packages; left out, all of them count
//   export async function build(outputFolder) { ... }

import { createHash } from 'node:crypto';
import { execSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { pathToFileURL } from 'node:url';

const assets = path.dirname(import.meta.dirname);
const output = path.join(assets, '..', 'build', 'assets');
const work = path.join(assets, '..', 'build', 'assets-work'); // stamps, the lock and half-made folders
const installed = path.join(assets, 'node_modules', '.installed');

fs.mkdirSync(work, { recursive: true });
fs.mkdirSync(output, { recursive: true });

const unlock = await lock(path.join(work, 'lock'));
try {
    installPackages();
    for (const step of findSteps())
        await run(step);
    fs.writeFileSync(path.join(output, '.made'), ''); // tells MSBuild that nothing has changed since
} catch (error) {
    // What was foreseen says all in one sentence; anything else needs the place where it happened.
    console.error(error.constructor === Error ? `Assets: ${error.message}` : error);
    process.exitCode = 1;
} finally {
    unlock();
}

function findSteps() {
    const folder = import.meta.dirname;
    return fs.readdirSync(folder, { withFileTypes: true })
        .map(entry => ({
            name: path.parse(entry.name).name,
            source: `build/${entry.name}`,
            script: path.join(folder, entry.name, entry.isDirectory() ? 'build.mjs' : ''),
        }))
        .filter(({ script }) => script.endsWith('.mjs') && script !== import.meta.filename && fs.existsSync(script));
}

async function run({ name, source, script }) {
    const { sources = [], packages, build } = await import(pathToFileURL(script));
    const stamp = path.join(work, `${name}.stamp`);
    const made = fingerprint([source, ...sources], packages);
    const target = path.join(output, name);
    if (fs.existsSync(target) && readOr(stamp, '') === made)
        return;

    const start = performance.now();
    const fresh = path.join(work, name);
    fs.rmSync(fresh, { recursive: true, force: true });
    fs.mkdirSync(fresh);
    await build(fresh);

    // The new folder takes the old one's place only when it is whole.
    fs.rmSync(stamp, { force: true });
    fs.rmSync(target, { recursive: true, force: true });
    fs.renameSync(fresh, target);
    fs.writeFileSync(stamp, made);
    console.log(`Assets: ${name} made in ${((performance.now() - start) / 1000).toFixed(1)} s`);
}

function fingerprint(sources, packages) {
    const hash = createHash('sha256');
    for (const source of sources)
        for (const file of filesIn(path.join(assets, source)))
            hash.update(path.relative(assets, file).replaceAll('\\', '/')).update('\0').update(fs.readFileSync(file));

    const locked = JSON.parse(fs.readFileSync(path.join(assets, 'package-lock.json'), 'utf8')).packages;
    for (const name of packages?.map(name => `node_modules/${name}`) ?? Object.keys(locked).filter(Boolean))
        hash.update(`${name}@${locked[name].version}\n`);
    return hash.digest('hex');
}

function filesIn(source) {
    if (!fs.statSync(source).isDirectory())
        return [source];
    return fs.readdirSync(source, { withFileTypes: true })
        .filter(entry => !['bin', 'obj', 'node_modules'].includes(entry.name))
        .flatMap(entry => filesIn(path.join(source, entry.name)))
        .sort();
}

function installPackages() {
    const wanted = createHash('sha256').update(fs.readFileSync(path.join(assets, 'package-lock.json'))).digest('hex');
    if (readOr(installed, '') === wanted)
        return;

    console.log('Assets: installing their packages');
    try {
        execSync('npm ci --no-progress', { cwd: assets, stdio: 'pipe' });
    } catch (error) {
        const reason = `${error.stderr}`.split('\n').slice(0, 5).join('\n');
        throw new Error(`"npm ci" could not install their packages. It needs the network, once.\n${reason}`);
    }
    fs.writeFileSync(installed, wanted);
}

/** Several projects, and several people's tools, may build at the same moment: the first works, the others wait. */
async function lock(file) {
    for (let waited = false; ; waited = true) {
        try {
            fs.writeFileSync(file, `${process.pid}`, { flag: 'wx' });
            return () => fs.rmSync(file, { force: true });
        } catch (error) {
            if (error.code !== 'EEXIST')
                throw error;
        }

        const owner = readOr(file, '');
        if (owner && !isRunning(Number(owner)))
            fs.rmSync(file, { force: true }); // it was killed half-way
        else if (!waited)
            console.log(`Assets: another build makes them, waiting for process ${owner} (none there? delete ${file})`);
        await sleep(100);
    }
}

function isRunning(pid) {
    try {
        process.kill(pid, 0);
        return true;
    } catch (error) {
        return error.code === 'EPERM';
    }
}

function readOr(file, otherwise) {
    try {
        return fs.readFileSync(file, 'utf8');
    } catch {
        return otherwise;
    }
}
