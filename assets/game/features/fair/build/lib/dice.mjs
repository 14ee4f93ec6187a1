// Chance for the steps that draw their puzzles: the same name gives the same throws in every build.

export function diceFor(name) {
    let seed = [...name].reduce((sum, letter) => (sum * 31 + letter.codePointAt(0)) % 2147483646, 0) + 1;
    const below = limit => (seed = seed * 48271 % 2147483647) % limit;
    const shuffled = list => list.map(item => [below(1e9), item]).sort(([a], [b]) => a - b).map(([, item]) => item);
    return { shuffled, any: list => list[below(list.length)] };
}
