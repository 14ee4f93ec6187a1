// The server hands out each of the quiz's pictures under its word.

import path from 'node:path';
import { languages, picturedList } from '#build/words/pictured.mjs';
import { renderingOf } from '../../fair/build/lib/pictures.mjs';
import { folderOf } from '../../fair/build/lib/themes.mjs';
import { quizWords } from './lib/words.mjs';

export const files = () => languages.flatMap(language => quizWords(language).map(({ icon, word }) => ({
    name: path.posix.join('content/mg/iq', folderOf(language), `${word.toLowerCase()}.webp`),
    same: renderingOf(icon),
    origin: picturedList,
})));
