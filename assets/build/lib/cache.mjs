// What was made once on this machine, for all its checkouts. An entry is named by the hash of all that went into it,
// appears whole or not at all, and may be deleted at any time between builds.

import { randomUUID } from 'node:crypto';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { lock } from './lock.mjs';
import { readOr } from './sources.mjs';

const cache = process.env.GLYPHORA_CACHE || path.join(userCache(), 'Glyphora', 'assets');
const hour = 3600 * 1000;

/** The folder and the files that `make(folder)` left under this key, now or in an earlier build. */
export async function cached(key, make) {
    const entry = path.join(cache, key);
    const known = open(entry);
    if (known)
        return known;

    fs.mkdirSync(cache, { recursive: true });
    const unlock = await lock(`${entry}.lock`);
    try {
        if (!open(entry))
            await fill(entry, make);
        return open(entry);
    } finally {
        unlock();
    }
}

/** Forgets what was not used for longest. What a running build may still read stays. */
export function trimCache(mostBytes = 2e9) {
    const entries = (fs.existsSync(cache) ? fs.readdirSync(cache) : [])
        .map(name => path.join(cache, name))
        .map(entry => ({ entry, used: fs.statSync(entry, { throwIfNoEntry: false })?.mtimeMs ?? Date.now() }))
        .sort((a, b) => b.used - a.used);

    let bytes = 0;
    for (const { entry, used } of entries) {
        const list = listOf(entry); // none: a killed build has left it
        bytes += list?.reduce((sum, file) => sum + file.size, 0) ?? 0;
        if ((bytes > mostBytes || !list) && Date.now() - used > hour)
            fs.rmSync(entry, { recursive: true, force: true });
    }
}

/** Nothing when a file is gone, or was edited through one of its links. */
function open(entry) {
    const folder = path.join(entry, 'files');
    const list = listOf(entry);
    const isAsMade = ({ name, size, written }) => {
        const file = fs.statSync(path.join(folder, name), { throwIfNoEntry: false });
        return file?.size === size && file.mtimeMs === written;
    };
    if (!list?.every(isAsMade))
        return undefined;

    fs.utimesSync(entry, new Date(), new Date());
    return { folder, files: list.map(file => file.name) };
}

function listOf(entry) {
    try {
        return JSON.parse(readOr(path.join(entry, 'list.json')));
    } catch {
        return undefined;
    }
}

async function fill(entry, make) {
    const fresh = `${entry}.${randomUUID()}`;
    const folder = path.join(fresh, 'files');
    fs.mkdirSync(folder, { recursive: true });
    try {
        await make(folder);
        const list = fs.readdirSync(folder, { recursive: true }).sort().flatMap(name => {
            const file = fs.statSync(path.join(folder, name));
            return file.isFile() ? [{ name: name.replaceAll('\\', '/'), size: file.size, written: file.mtimeMs }] : [];
        });
        fs.writeFileSync(path.join(fresh, 'list.json'), JSON.stringify(list));
        if (open(entry))
            return; // two builds took over the same abandoned lock
        fs.rmSync(entry, { recursive: true, force: true });
        fs.renameSync(fresh, entry);
    } finally {
        fs.rmSync(fresh, { recursive: true, force: true });
    }
}

function userCache() {
    const usual = { win32: process.env.LOCALAPPDATA, darwin: path.join(os.homedir(), 'Library', 'Caches') };
    return usual[process.platform] || process.env.XDG_CACHE_HOME || path.join(os.homedir(), '.cache');
}
