// Runs the steps' jobs in as many processes as there are cores, in the order in which they were asked for. A process
// stays for its step's other jobs, and then gives back all the memory that their dictionaries and pictures have taken.

import { fork } from 'node:child_process';
import { once } from 'node:events';
import os from 'node:os';
import path from 'node:path';

const program = path.join(import.meta.dirname, 'worker.mjs');
const options = {
    serialization: 'advanced', // which can send an error
    execArgv: ['--max-old-space-size=512'], // with more at hand, Node would clear less away
};

const idle = [], waiting = [];
let room = os.availableParallelism();

export async function runOnWorker(script, folder, job) {
    if (room-- <= 0)
        await new Promise(begin => waiting.push({ script, begin }));
    try {
        const worker = takeIdle(script) ?? start(script);
        worker.process.send({ script, folder, job });
        const [{ error }] = await once(worker.process, 'message');
        if (!error && countOf(waiting, script) > countOf(idle, script))
            idle.push(worker);
        else
            worker.process.kill();
        if (error)
            throw error;
    } finally {
        room++;
        waiting.shift()?.begin();
    }
}

function start(script) {
    const process = fork(program, options);
    const error = new Error(`${script} ended before its job was done. It may have needed too much memory.`);
    process.once('exit', () => process.emit('message', { error })); // which nobody hears once the jobs are done
    return { script, process };
}

function takeIdle(script) {
    const place = idle.findIndex(worker => worker.script === script);
    return place < 0 ? undefined : idle.splice(place, 1)[0];
}

const countOf = (list, script) => list.filter(each => each.script === script).length;
