// A process that workers.mjs starts: it does one job after another, until its starter lets go of it.

process.on('message', async ({ script, folder, job }) => {
    try {
        await (await import(script)).build(folder, job);
        process.send({});
    } catch (error) {
        process.send({ error });
    }
});
