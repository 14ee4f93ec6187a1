// Brings a folder in line with what the steps contribute, and touches only what differs.

import fs from 'node:fs';
import path from 'node:path';
import { assets, hashOf, readOr, refuseDoubles } from './sources.mjs';

/**
 * Each file has its `name` in the folder and its `origin`, of which it is a copy unless it brings its `text` or was
 * `made` in the cache. The ledger remembers what each file was published from.
 */
export function publish(files, folder, ledger) {
    refuseDoubles('file', files);
    const before = JSON.parse(readOr(ledger, '') || '{}');
    const after = {};
    fs.rmSync(ledger, { force: true }); // a build that is killed here leaves nothing to trust

    removeAllBut(new Set(files.map(file => path.join(folder, file.name))), folder);
    for (const { name, origin, text, made } of files) {
        const target = path.join(folder, name);
        const bytes = made ? undefined : text ?? fs.readFileSync(path.resolve(assets, origin));
        const source = made ?? hashOf(bytes);
        const state = () => `${source} ${fs.statSync(target, { throwIfNoEntry: false })?.mtimeMs}`;
        if (before[name] !== state()) {
            fs.rmSync(target, { recursive: true, force: true }); // never write through a link into the cache
            fs.mkdirSync(path.dirname(target), { recursive: true });
            if (made)
                linkOrCopy(made, target);
            else
                fs.writeFileSync(target, bytes);
        }
        after[name] = state();
    }
    fs.writeFileSync(ledger, JSON.stringify(after));
}

function removeAllBut(wanted, folder) {
    for (const entry of fs.readdirSync(folder, { withFileTypes: true })) {
        const file = path.join(folder, entry.name);
        if (entry.isDirectory())
            removeAllBut(wanted, file);
        else if (!wanted.has(file))
            fs.rmSync(file);
    }
}

function linkOrCopy(file, target) {
    try {
        fs.linkSync(file, target);
    } catch {
        fs.copyFileSync(file, target, fs.constants.COPYFILE_FICLONE); // the cache is on another disk
    }
}
