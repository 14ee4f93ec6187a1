// Restores the packages as on a machine with two more package sources: one knows a flaw in every version of a package
// that the game uses, and one is gone. Neither says anything about the code, so the restore has to warn and go on.

import { execFile, execFileSync } from 'node:child_process';
import { once } from 'node:events';
import fs from 'node:fs';
import http from 'node:http';
import os from 'node:os';
import path from 'node:path';
import { promisify } from 'node:util';

const answers = {
    '/index.json': address => ({ version: '3.0.0', resources: [
        { '@id': `${address}/packages/`, '@type': 'PackageBaseAddress/3.0.0' }, // which has none
        { '@id': `${address}/flaws.json`, '@type': 'VulnerabilityInfo/6.7.0' },
    ] }),
    '/flaws.json': address => [{ '@name': 'all', '@id': `${address}/all.json`, '@updated': '2026-01-01T00:00:00Z' }],
    '/all.json': address => ({ skiasharp: [{ url: `${address}/flaw`, severity: 3, versions: '[0, )' }] }),
};
const server = http.createServer((request, response) => {
    const answer = answers[request.url]?.(address);
    response.writeHead(answer ? 200 : 404).end(JSON.stringify(answer));
}).listen(0, '127.0.0.1');
await once(server, 'listening');
const address = `http://127.0.0.1:${server.address().port}`;

const copy = fs.mkdtempSync(path.join(os.tmpdir(), 'restore-'));
try {
    const projects = execFileSync('git', ['ls-files', '*.csproj', '*.props', '*.targets', '*.slnx']);
    for (const file of `${projects}`.trim().split('\n'))
        fs.cpSync(file, path.join(copy, file));
    fs.writeFileSync(path.join(copy, 'nuget.config'), `
        <configuration><packageSources>
            <add key="second" value="${address}/index.json" allowInsecureConnections="true" />
            <add key="gone" value="http://127.0.0.1:1/index.json" allowInsecureConnections="true" />
        </packageSources></configuration>`);

    const env = { ...process.env, NUGET_HTTP_CACHE_PATH: path.join(copy, 'cache'), NO_PROXY: '127.0.0.1' };
    const { stdout } = await promisify(execFile)('dotnet', ['restore'], { cwd: copy, env });
    const warnings = [...new Set(stdout.match(/warning NU\d+/g))].sort();
    console.log(`It went on after ${warnings.join(', ')}.`);
    if (!warnings.includes('warning NU1904') || !warnings.includes('warning NU1507'))
        throw new Error('The two sources were not asked.');
} catch (error) {
    console.error(error.stdout || error);
    process.exitCode = 1;
} finally {
    server.close();
    fs.rmSync(copy, { recursive: true });
}
