// Names the libraries in a published folder: reads a list of their files, and makes a folder "licences" here with a
// notice for each package that they are from.

import fs from 'node:fs';
import path from 'node:path';
import { notice } from './notice.mjs';

try {
    const libraries = fs.readFileSync(process.argv[2], 'utf8').split(/\r?\n/).filter(Boolean);
    fs.rmSync('licences', { recursive: true, force: true });
    fs.mkdirSync('licences');
    for (const folder of new Set(libraries.map(packageOf))) {
        const { name, text } = noticeOf(folder);
        fs.writeFileSync(name, text);
    }
} catch (error) {
    console.error(`Licences: error: ${error.message}`); // the form that MSBuild shows however quiet it is
    process.exitCode = 1;
}

/** The folder above a library that has its package's description. */
function packageOf(library) {
    for (let folder = path.dirname(library); folder !== path.dirname(folder); folder = path.dirname(folder))
        if (descriptionIn(folder))
            return folder;
    throw new Error(`${library} is to be published, but no package around it says on which terms.`);
}

function descriptionIn(folder) {
    return fs.readdirSync(folder).find(name => name.endsWith('.nuspec'));
}

function noticeOf(folder) {
    const description = fs.readFileSync(path.join(folder, descriptionIn(folder)), 'utf8');
    const said = (name, attributes = '') =>
        new RegExp(`<${name}${attributes}>([^<]+)<`).exec(description)?.[1];
    return notice(folder, {
        name: said('id'), version: said('version'), by: said('authors'), copyright: said('copyright'),
        home: said('projectUrl'), licence: said('license', ' type="expression"'),
    });
}
