// Finds ways to fill a board with winding words. One line that visits every cell is cut into the words' lengths.
// A cell is [x, y]; a shape is rows of text, with the digits of a word's letters and "-" where there is none.

/** Columns and rows, by the number of cells. */
export const boards = { 6: [3, 2], 9: [3, 3], 12: [3, 4], 16: [4, 4], 20: [4, 5] };

const turns = ['', 'h', 'v', 'hv', 'r', 'rh', 'rv', 'rhv'];
const [attempts, bites] = [400, 60];
const firstId = 0x100; // far from the signs that part a directive

const touch = ([x, y], [u, v]) => Math.abs(x - u) + Math.abs(y - v) === 1;
const outline = rows => rows.join('.').replace(/\d/g, '#');

export class Tiler {
    /** By their outlines: an id, and the ways in which a word runs through it. */
    #shapes = new Map();
    #seed = 1;

    directives(size, lengths, most) {
        const found = new Set();
        for (let i = 0; i < attempts && found.size < most; i++)
            found.add(this.#directive(size, lengths));
        for (const directive of found)
            this.#prove(size, directive);
        return [...found];
    }

    definitions() {
        return [...this.#shapes.values()].map(({ id, variants }) => [id, ...variants].join('|'));
    }

    #next(below) {
        this.#seed = this.#seed * 48271 % 2147483647;
        return this.#seed % below;
    }

    #directive(size, lengths) {
        const [line, left, words] = [this.#line(size), [...lengths], []];
        while (left.length > 0)
            words.push(line.splice(0, left.splice(this.#next(left.length), 1)[0]));
        const firstCell = word => Math.min(...word.map(([x, y]) => 10 * y + x));
        return words.sort((a, b) => firstCell(a) - firstCell(b)).map(word => this.#placement(word)).join(',');
    }

    /** It begins as a plough goes. Then, again and again, an end joins a neighbour and the loop is opened. */
    #line(size) {
        const [width] = boards[size];
        let line = Array.from({ length: size }, (_, i) => {
            const [x, y] = [i % width, Math.floor(i / width)];
            return [y % 2 ? width - 1 - x : x, y];
        });
        for (let i = 0; i < bites; i++) {
            if (this.#next(2))
                line.reverse();
            const neighbours = line.flatMap((cell, at) => touch(cell, line[0]) ? at : []);
            const at = neighbours[this.#next(neighbours.length)];
            line = [...line.slice(0, at).reverse(), ...line.slice(at)];
        }
        return line;
    }

    #placement(word) {
        const rows = draw(word);
        const plain = turns.map(turn => transform(rows, turn)).sort((a, b) => outline(a) < outline(b) ? -1 : 1)[0];
        if (!this.#shapes.has(outline(plain))) {
            const id = `${word.length}${String.fromCharCode(firstId + this.#shapes.size)}`;
            this.#shapes.set(outline(plain), { id, variants: new Set() });
        }

        const { id, variants } = this.#shapes.get(outline(plain));
        variants.add(plain.join('.'));
        return id + turns.find(turn => outline(transform(plain, turn)) === outline(rows));
    }

    /** Lays it as the game does: each shape's first cell onto the first empty one. */
    #prove(size, directive) {
        const [width, height] = boards[size];
        const empty = new Set(Array.from({ length: size }, (_, i) => i));
        for (const placement of directive.split(',')) {
            const { variants } = [...this.#shapes.values()].find(({ id }) => placement.startsWith(id));
            const ways = [...variants].map(variant => transform(variant.split('.'), placement.slice(2)));
            const [first, anchor] = [Math.min(...empty), ways[0][0].search(/\d/)];
            const fits = cellsOf(ways[0]).map(([x, y]) => [first % width + x - anchor, Math.floor(first / width) + y])
                .every(([x, y]) => x >= 0 && x < width && y < height && empty.delete(y * width + x));
            const areJoined = ways.every(rows => outline(rows) === outline(ways[0]) &&
                cellsOf(rows).every((cell, i, cells) => i === 0 || touch(cell, cells[i - 1])));
            if (!fits || !areJoined)
                throw new Error(`Word fill: ${placement} of ${directive} doesn't fit a board of ${size}.`);
        }
        if (empty.size > 0)
            throw new Error(`Word fill: ${directive} leaves cells of a board of ${size} empty.`);
    }
}

function draw(word) {
    const range = axis => {
        const all = word.map(cell => cell[axis]);
        return Array.from({ length: Math.max(...all) - Math.min(...all) + 1 }, (_, i) => Math.min(...all) + i);
    };
    return range(1).map(y => range(0).map(x => word.findIndex(([u, v]) => u === x && v === y) + 1 || '-').join(''));
}

/** In the order of the word's letters. */
function cellsOf(rows) {
    return rows.flatMap((row, y) => [...row].flatMap((digit, x) => digit === '-' ? [] : [{ digit, cell: [x, y] }]))
        .sort((a, b) => a.digit - b.digit).map(({ cell }) => cell);
}

function transform(rows, turn) {
    const steps = {
        h: shape => shape.map(row => [...row].reverse().join('')),
        v: shape => [...shape].reverse(),
        r: shape => [...shape[0]].map((_, x) => shape.map(row => row[x]).reverse().join('')),
    };
    return [...turn].reduce((shape, step) => steps[step](shape), rows);
}
