// What a handful of letters can spell: the boards that a language's words make.

/** Finds the words that letters can spell, each letter serving once. */
export class Speller {
    #entries;

    constructor(words) {
        this.#entries = words.map(word => ({ word, mask: maskOf(word), letters: sorted(word) }));
    }

    spell(letters) {
        const missing = ~maskOf(letters);
        const from = sorted(letters);
        return this.#entries
            .filter(entry => (entry.mask & missing) === 0 && isWithin(entry.letters, from))
            .map(entry => entry.word);
    }
}

export function sorted(word) {
    return [...word].sort().join('');
}

/** Both in alphabetical order. */
function isWithin(letters, from) {
    let at = 0;
    for (const letter of letters) {
        at = from.indexOf(letter, at) + 1;
        if (at === 0)
            return false;
    }
    return true;
}

function maskOf(word) {
    let mask = 0;
    for (let i = 0; i < word.length; i++)
        mask |= 1 << (word.charCodeAt(i) & 31);
    return mask;
}
