// Several projects, and several checkouts, may build at the same moment: the first works, the others wait.

import fs from 'node:fs';
import { setTimeout as sleep } from 'node:timers/promises';
import { making } from './progress.mjs';
import { readOr } from './sources.mjs';

const longestWork = 15 * 60 * 1000; // after that, the owner's number is taken to be another process's by now

/** Returns what unlocks it. */
export async function lock(file) {
    if (!take(file)) {
        await making('what another build is at', async () => {
            while (!take(file))
                await sleep(100);
        });
    }
    return () => fs.rmSync(file, { force: true });
}

function take(file) {
    if (isAbandoned(file))
        fs.rmSync(file, { force: true });
    try {
        fs.writeFileSync(file, `${process.pid}`, { flag: 'wx' });
        return true;
    } catch (error) {
        if (error.code !== 'EEXIST')
            throw error;
        return false;
    }
}

function isAbandoned(file) {
    const age = Date.now() - fs.statSync(file, { throwIfNoEntry: false })?.mtimeMs;
    const owner = readOr(file, '');
    return owner ? age > longestWork || !isRunning(Number(owner)) : age > 5000;
}

function isRunning(pid) {
    try {
        process.kill(pid, 0);
        return true;
    } catch (error) {
        return error.code === 'EPERM';
    }
}
