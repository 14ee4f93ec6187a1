// The server hands out each of the quiz's pictures under its word, and learns here which one that is.

import path from 'node:path';
import { languages, picturedList } from '#build/words/pictured.mjs';
import { renderingOf } from '../../fair/build/lib/pictures.mjs';
import { folderOf } from '../../fair/build/lib/themes.mjs';
import { quizWords } from './lib/words.mjs';

export function files() {
    const pictures = languages.flatMap(language => quizWords(language).map(({ icon, word }) =>
        [path.posix.join(folderOf(language), word.toLowerCase()), renderingOf(icon).replace('content/', '')]));
    const text = JSON.stringify(Object.fromEntries(pictures));
    return [{ name: 'content/mg/iq/pictures.json', text, origin: picturedList }];
}
