// Runs the real asset build in small checkouts of its own, without the steps that take long.

import assert from 'node:assert/strict';
import { execFile } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { after, test } from 'node:test';
import { assets, filesIn, hashOf, read } from '../../assets/build/lib/sources.mjs';

/**
 * All checkouts and caches lie in this one folder, so a single removal at the end clears up after
 * every test.
 */
const scratch = fs.mkdtempSync(path.join(os.tmpdir(), 'assets-'));
after(() => fs.rmSync(scratch, { recursive: true }));

const pets = 'game/features/pets', zoo = 'game/features/zoo';
/**
 * Makes one file per language, each text ending in its code: texts('game', 'ok = OK') has "ok = OK
 * fr" in game/texts/fr.txt.
 */
const texts = (home, line) =>
    Object.fromEntries(['en', 'es', 'fr', 'de'].map(code => [`${home}/texts/${code}.txt`, `${line} ${code}`]));

/** Makes a file for each name in a list, and notes each time that it is asked to. */
const painter = {
    [`${pets}/build/names.txt`]: 'fox owl',
    [`${pets}/build/brush.mjs`]: 'export const brush = "red";',
    [`${pets}/build/portraits.mjs`]: `
        import fs from 'node:fs';
        import { read } from '#build/lib/sources.mjs';
        import { brush } from './brush.mjs';
        export const folder = 'content/pets', packages = [];
        export const jobs = () => read('${pets}/build/names.txt').split(' ').map(name => ({ name }));
        export function build(into, { name }) {
            fs.writeFileSync(into + '/' + name, brush + ' ' + name);
            if (name === 'yeti')
                throw new Error('Nobody has seen a yeti.');
            fs.appendFileSync(process.env.GLYPHORA_CACHE + '.log', name + ' ');
        }`,
};

test("a feature's files are found, and go when they are taken away", async () => {
    const tree = checkout({
        ...texts('game', 'ok = OK'), ...texts(pets, 'pet = Pet'), [`${zoo}/texts/en.txt`]: '// Zoo\nzoo = Zoo',
        [`${pets}/food.tsv`]: 'bone', [`${pets}/content/help/pets.html`]: 'Feed them.',
    });
    await tree.build();
    // The zoo has no French file, so its English text stands in, without the comment line above
    // it.
    assert.equal(tree.read('game/texts/fr.txt'), 'ok = OK fr\npet = Pet fr\nzoo = Zoo\n');
    assert.equal(tree.read(`${pets}/food.tsv`), 'bone');
    assert.equal(tree.read('content/help/pets.html'), 'Feed them.');

    // The second build runs in the same checkout, where the pets' files from the first still lie
    // in the output. It has to remove them, not just leave them out.
    fs.rmSync(path.join(tree.root, 'assets', pets), { recursive: true });
    await tree.build();
    assert.equal(tree.read('game/texts/fr.txt'), 'ok = OK fr\nzoo = Zoo\n');
    assert.throws(() => tree.read('content/help/pets.html'), /ENOENT/);
});

// The expected messages name both places, with line numbers: the second "a" follows an empty line,
// hence the 2. "fox" and "Fox" count as the same picture. An empty German file is a gap, though a
// language without any file, as in the first test, is none.
for (const [what, files, message] of [
    ['a text twice', { ...texts(pets, 'a = A'), [`${zoo}/texts/en.txt`]: '\na = B' },
        /"a" stands twice: in .*pets\/texts\/en.txt:1 and in .*zoo\/texts\/en.txt:2/],
    ['a gap', { ...texts(pets, 'a = A'), [`${pets}/texts/de.txt`]: '' },
        /pets\/texts\/de.txt lacks the text "a" of .*pets\/texts\/en.txt:1/],
    ['a line without a text', { [`${zoo}/texts/en.txt`]: 'a =' }, /zoo\/texts\/en.txt:1 is not written as/],
    ['a picture twice', { [`${zoo}/pictures.json`]: '{\n"fox": "fox",\n"Fox": "wolf"\n}' },
        /"Fox" stands twice: in .*zoo\/pictures.json:2 and in .*zoo\/pictures.json:3/],
    ['a file twice', { ...painter, [`${zoo}/content/pets/fox`]: '' },
        /"content\/pets\/fox" stands twice: in .*zoo\/content\/pets\/fox and in .*portraits.mjs/],
    ['a job that fails', { ...painter, [`${pets}/build/names.txt`]: 'yeti' }, /Nobody has seen a yeti/],
]) {
    test(`${what} fails the build, also the next time`, async () => {
        const tree = checkout(files);
        await assert.rejects(tree.build(), message);
        // A failed build must not leave anything that lets the next one pass. The yeti's job is
        // the hard case: it has already written its file when it throws.
        await assert.rejects(tree.build(), message);
    });
}

test('each package that the game is made with is named with its terms, and fails the build without any', async () => {
    const names = 'node_modules/fox-names';
    // The real package.json is kept but for its dependencies, so that the only one is a made-up
    // package whose terms the test can take away.
    const tree = checkout({
        ...Object.fromEntries(filesIn('build/licences').map(file => [file, read(file)])),
        'package.json': JSON.stringify({ ...JSON.parse(read('package.json')), dependencies: { 'fox-names': '1.0.0' } }),
        [`${names}/package.json`]: '{ "name": "fox-names", "version": "1.0.0", "author": "Reynard" }',
        [`${names}/LICENSE`]: 'Feed the fox.',
    });
    await tree.build();
    assert.match(tree.read('licences/fox-names.txt'), /fox-names 1.0.0[^]*Reynard[^]*Feed the fox/);

    fs.rmSync(path.join(tree.root, 'assets', names, 'LICENSE'));
    await assert.rejects(tree.build(), /fox-names doesn't say .*on which terms/);
});

test('only what has changed or was spoilt is made again', async () => {
    const tree = checkout(painter);
    assert.equal(await tree.build(), 'fox owl');
    assert.equal(await tree.build({ [`${pets}/build/names.txt`]: 'cat fox' }), 'cat');
    // The brush isn't a job's own input but a module that portraits.mjs imports, so a change to it
    // makes every portrait again.
    assert.equal(await tree.build({ [`${pets}/build/brush.mjs`]: 'export const brush = "blue";' }), 'cat fox');

    // Spoils a finished file while its sources stay the same, so the build can only notice it by
    // looking at the output.
    fs.writeFileSync(path.join(tree.root, 'build/assets/content/pets/fox'), 'scribble');
    assert.equal(await tree.build(), 'fox');
    assert.equal(tree.read('content/pets/fox'), 'blue fox');
});

test('eight checkouts that build at once make each thing once', async () => {
    const first = checkout(painter);
    const trees = [first, ...Array.from({ length: 7 }, () => checkout(painter, first.cache))];
    await Promise.all(trees.map(tree => tree.build()));
    // The log belongs to the shared cache, so it tells of all eight builds. A portrait made twice
    // would stand in it twice, as in "fox fox owl".
    assert.equal(madeIn(first.cache), 'fox owl');
    for (const tree of trees)
        assert.equal(tree.read('content/pets/owl'), 'red owl');
});

test('a full cache forgets what was not used for longest, but nothing of the last hour', async () => {
    // The cache is called in this process here, not in a child with its own environment, so the
    // variable is set before the module is loaded.
    process.env.GLYPHORA_CACHE = path.join(scratch, 'full');
    const { cached, trimCache } = await import('../../assets/build/lib/cache.mjs');
    for (const hours of [0, 2, 3]) {
        const { folder } = await cached(`${hours}`, into => fs.writeFileSync(path.join(into, 'ten'), '0123456789'));
        // Sets back the time of the entry's own folder, the parent of the one that was filled, as
        // if it had last been used that long ago.
        const used = new Date(Date.now() - hours * 3600 * 1000);
        fs.utimesSync(path.dirname(folder), used, used);
    }
    // Each row trims what the last one left, so the limits have to fall. The three entries of 10
    // bytes fit into 30. For 25 the oldest goes, which leaves 20. For 0 the entry "2" goes as
    // well, but "0" stays, being younger than an hour.
    for (const [mostBytes, left] of [[30, '0,2,3'], [25, '0,2'], [0, '0']]) {
        trimCache(mostBytes);
        assert.equal(fs.readdirSync(process.env.GLYPHORA_CACHE).join(), left);
    }
});

/**
 * Sets up a small tree with copies of the real build's scripts and the given files. Without a
 * shared cache it gets one of its own, so that nothing made for another test is found there.
 */
function checkout(files, shared) {
    const root = fs.mkdtempSync(path.join(scratch, 'tree-'));
    const cache = shared ?? path.join(root, 'cache');
    const steps = ['build', 'content', 'game', 'pictures', 'texts'].map(step => `build/${step}.mjs`);
    for (const file of ['package.json', 'package-lock.json', 'build/lib', ...steps])
        fs.cpSync(path.join(assets, file), path.join(root, 'assets', file), { recursive: true });

    const write = changes => Object.entries(changes).forEach(([name, text]) => {
        fs.mkdirSync(path.dirname(path.join(root, 'assets', name)), { recursive: true });
        fs.writeFileSync(path.join(root, 'assets', name), text);
    });
    // Written after the copying, so a test can replace a copied file such as package.json. The
    // marker comes last and holds the hash of the same lock file that was copied above.
    write({ ...files, 'node_modules/.installed': hashOf(fs.readFileSync(path.join(assets, 'package-lock.json'))) });

    /** Says which portraits it had to make. */
    const build = (changes = {}) => new Promise((resolve, reject) => {
        write(changes);
        // The log only grows, so its length now marks where this build's entries begin. Builds
        // that share a cache at the same time would see each other's entries, too.
        const before = logOf(cache).length;
        // The child gets this environment instead of the parent's, and runs the checkout's copy of
        // the build, since the path is relative to its root.
        execFile(process.execPath, ['assets/build/build.mjs'], { cwd: root, env: { GLYPHORA_CACHE: cache } },
            error => error ? reject(error) : resolve(madeIn(cache, before)));
    });
    return { root, cache, build, read: name => fs.readFileSync(path.join(root, 'build/assets', name), 'utf8') };
}

/**
 * Sorts the names, as jobs may end in any order: "owl fox " becomes "fox owl". With 8 characters
 * skipped, "owl fox cat " gives "cat". If nothing was made, the result is empty.
 */
function madeIn(cache, since = 0) {
    return logOf(cache).slice(since).trim().split(' ').sort().join(' ');
}

/**
 * The painter's jobs write the log beside the cache, not in it, and only once they have succeeded.
 * Until then there is no file, which counts as an empty log.
 */
function logOf(cache) {
    return fs.existsSync(`${cache}.log`) ? fs.readFileSync(`${cache}.log`, 'utf8') : '';
}
