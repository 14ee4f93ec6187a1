// Finds what we author, and tells when it has changed. Paths start at assets/ and are written with slashes.

import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';

export const assets = path.join(import.meta.dirname, '..', '..');

export const read = source => fs.readFileSync(path.resolve(assets, source), 'utf8');
export const exists = source => fs.existsSync(path.resolve(assets, source));

/** The folders of all features. */
export function features() {
    return namesIn('game/features').map(name => `game/features/${name}`);
}

/** Every file or folder of this name that the core or a feature has. */
export function everywhere(name) {
    return ['game', ...features()].map(home => `${home}/${name}`).filter(exists);
}

/** What lies right in a folder, without what tools have left there. */
export function namesIn(folder) {
    const names = exists(folder) ? fs.readdirSync(path.resolve(assets, folder)) : [];
    return names.filter(name => !name.startsWith('.') && !['bin', 'obj', 'node_modules'].includes(name)).sort();
}

export function filesIn(source) {
    const isFolder = fs.statSync(path.resolve(assets, source)).isDirectory();
    return isFolder ? namesIn(source).flatMap(name => filesIn(`${source}/${name}`)) : [source];
}

/** A script, and all of ours that it imports. */
export function withImports(script) {
    const scripts = new Set([script]);
    for (const known of scripts)
        for (const [, name] of read(known).matchAll(/\b(?:from |import |import\()['"]((?:\.\.?|#build)\/[^'"]+)['"]/g))
            scripts.add(name.startsWith('#') ? name.slice(1) : path.posix.join(path.posix.dirname(known), name));
    return [...scripts];
}

/** The same in every checkout that has these files and these npm packages; with no packages named, all count. */
export function fingerprint(sources, packages) {
    const files = sources.flatMap(filesIn).map(file => hashOf(file, fs.readFileSync(path.resolve(assets, file))));
    return hashOf(...files, ...packages?.length === 0 ? [] : versionsOf(packages));
}

function versionsOf(packages) {
    const locked = JSON.parse(read('package-lock.json')).packages;
    return (packages?.map(name => `node_modules/${name}`) ?? Object.keys(locked).filter(Boolean)).map(name => {
        if (!locked[name])
            throw new Error(`A step needs ${name}, which package-lock.json does not name.`);
        return `${name}@${locked[name].version}`;
    });
}

export function hashOf(...parts) {
    return parts.reduce((hash, part) => hash.update(part), createHash('sha256')).digest('hex');
}

/** Refuses a name that stands twice. The game takes no heed of the case of a file's letters. */
export function refuseDoubles(kind, entries, fold = name => name.toLowerCase()) {
    const first = new Map();
    const doubles = entries.flatMap(({ name, origin }) => {
        const other = first.get(fold(name));
        first.set(fold(name), other ?? origin);
        return other ? [`The ${kind} "${name}" stands twice: in ${other} and in ${origin}.`] : [];
    });
    if (doubles.length > 0)
        throw new Error(doubles.join('\n'));
}

export function readOr(file, otherwise) {
    try {
        return fs.readFileSync(file, 'utf8');
    } catch {
        return otherwise;
    }
}
