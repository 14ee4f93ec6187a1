// Says what is being made. "dotnet run" and MSBuild's terminal logger hide what a build prints, so a line of our own
// goes straight to the terminal. It never ends in a line break, which would shift what the logger draws above it.

import fs from 'node:fs';

const tasks = new Map();
let terminal, ticker;

/** Does the work, which is one of any number under this name. */
export async function making(name, work) {
    if (process.send) // a worker, whose starter tells what it does
        return work();

    if (!tasks.has(name)) {
        tasks.set(name, { count: 0, done: 0, failed: false, start: performance.now() });
        say(`making ${name}`);
    }
    ticker ??= setInterval(() => show(`Assets: making ${[...tasks].map(describe).join(', ')}`), 200);

    const task = tasks.get(name);
    task.count++;
    try {
        return await work();
    } catch (error) {
        task.failed = true;
        throw error;
    } finally {
        if (++task.done === task.count)
            finish(name, task);
    }
}

function finish(name, { count, failed, start }) {
    tasks.delete(name);
    if (tasks.size === 0)
        ticker = clearInterval(ticker);
    const seconds = ((performance.now() - start) / 1000).toFixed(1);
    say(failed ? `${name} failed` : `made ${name}${count > 1 ? ` (${count})` : ''} in ${seconds} s`);
}

function describe([name, { count, done }]) {
    return count > 1 ? `${name} ${done}/${count}` : name;
}

function say(line) {
    show('');
    console.log(`Assets: ${line}`);
}

function show(line) {
    if (terminal === null)
        return;
    try {
        terminal ??= fs.openSync(process.platform === 'win32' ? '\\\\.\\CONOUT$' : '/dev/tty', 'r+');
        fs.writeSync(terminal, `\r\x1b[K${line.slice(0, 79)}\r`);
    } catch {
        terminal = null; // nobody is watching
    }
}
