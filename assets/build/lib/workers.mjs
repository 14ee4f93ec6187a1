// Runs the steps' jobs on as many threads as there are cores, in the order in which they were asked for.

import { once } from 'node:events';
import os from 'node:os';
import { isMainThread, parentPort, Worker } from 'node:worker_threads';

const idle = [], waiting = [];
let room = os.availableParallelism();

if (!isMainThread) {
    parentPort.on('message', async ({ script, folder, job }) => {
        try {
            await (await import(script)).build(folder, job);
            parentPort.postMessage({});
        } catch (error) {
            parentPort.postMessage({ error });
        }
    });
}

export async function runOnWorker(script, folder, job) {
    if (room-- <= 0)
        await new Promise(resolve => waiting.push(resolve));
    try {
        const worker = idle.pop() ?? new Worker(import.meta.filename);
        worker.postMessage({ script, folder, job });
        const [{ error }] = await once(worker, 'message');
        idle.push(worker);
        if (error)
            throw error;
    } finally {
        room++;
        waiting.shift()?.();
    }
}

export function stopWorkers() {
    return Promise.all(idle.splice(0).map(worker => worker.terminate()));
}
