// Makes the word lists and level curves of the four languages.

import fs from 'node:fs';
import path from 'node:path';
import { makeCurve } from './curves.mjs';
import { wordsOf } from './lists.mjs';
import { curvesOfSiblings, siblingSources } from './siblings.mjs';
import { wordPackages } from './sources.mjs';

export const packages = [...wordPackages, 'nspell'];

// English boards are made anew from the word lists while the game runs and lose a fifth of their answers, so they may
// be larger than what is shown: eleven leave nine. A board holds 24, of which up to three are asked for on top.
// Those of the other languages are shown as they are. Twelve answers fill two columns of large cells.
const curves = {
    en: { length: 5000, mostAnswers: 50, limit: 21, fullAnswers: 11 },
    es: { length: 2000, mostAnswers: 24, limit: 12 },
    fr: { length: 2000, mostAnswers: 24, limit: 12 },
    de: { length: 1500, mostAnswers: 24, limit: 12 },
};

export function jobs() {
    return Object.keys(curves).map(language =>
        ({ language, sources: [`game/words/${language}`, ...language === 'en' ? siblingSources : []] }));
}

export async function build(outputFolder, { language }) {
    const words = await wordsOf(language);
    writeClasses(outputFolder, language, words);
    const curve = makeCurve(language, words, curves[language]);
    writeCurve(outputFolder, language, curve);
    if (language === 'en') {
        for (const [product, own] of await curvesOfSiblings(curve))
            writeCurve(path.join(outputFolder, product), language, own);
        writeGeneratorLists(outputFolder, words);
    }
}

/** English lies where it always lay, the other languages in a folder of their own beside it. */
function writeClasses(outputFolder, language, words) {
    const folder = path.join(outputFolder, language === 'en' ? '' : language);
    const write = (name, list) => writeJson(path.join(folder, `${name}.json`), list);
    for (const [kind, name] of [['common', 'CommonWords'], ['uncommon', 'UncommonWords'], ['rare', 'RareWords']]) {
        for (const [length, group] of byLength(words.filter(entry => entry.kind === kind))) {
            write(`${name}/${length}`, group.map(entry => entry.word));
            if (kind !== 'rare')
                write(`${name}PopIndex/${length}_pi`, group.map(entry => entry.familiar));
            if (kind === 'common' && language === 'en')
                write(`LevelWords/${length}`, group.map(entry => entry.word)); // a list of its own for Ushermoor
        }
    }
}

/** The level generator's lists, from what a child knows to what is only accepted. */
function writeGeneratorLists(outputFolder, words) {
    const lists = {
        RWDBase: entry => entry.kind === 'common' && entry.familiar >= 20,
        RWDExp1: entry => entry.kind === 'common' && entry.familiar < 20,
        RWDExp2: entry => entry.kind === 'uncommon' && entry.familiar >= 8,
        RWDExp3: entry => entry.kind === 'uncommon' && entry.familiar < 8,
        RWDExp4: entry => entry.kind === 'rare',
    };
    for (const name in lists) {
        const folder = path.join(outputFolder, name);
        for (const [length, group] of byLength(words.filter(lists[name])))
            if (length >= 3 && length <= 7)
                writeJson(path.join(folder, `${length}.json`), group.map(entry => entry.word));
    }
}

function writeCurve(outputFolder, language, curve) {
    writeJson(path.join(outputFolder, 'Levels', language, 'Flattened_Levels.json'),
        { levels: curve.map((level, i) => levelRecord(language, level, i + 1)) });
}

function levelRecord(language, { word, answers, extras, layout }, number) {
    const record = { l: [...word].join('|'), r: answers.join('|'), n: `${number}`, c_t: secondsFor(answers) };
    if (extras.length > 0 && (language !== 'en' || number <= 15)) // later English extras come from the lists
        record.e = extras.join('|');
    return { ...record, ...layout };
}

/** A guess at how long players take, to tell the quick and the stuck: a moment a word, more for each letter. */
function secondsFor(answers) {
    return answers.reduce((sum, answer) => sum + 2 + answer.length, 5);
}

function byLength(words) {
    const groups = new Map();
    for (const entry of words) {
        const { length } = entry.word;
        if (!groups.has(length))
            groups.set(length, []);
        groups.get(length).push(entry);
    }
    return groups;
}

function writeJson(file, value) {
    fs.mkdirSync(path.dirname(file), { recursive: true });
    fs.writeFileSync(file, JSON.stringify(value));
}
