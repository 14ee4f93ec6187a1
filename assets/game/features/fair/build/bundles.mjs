// The fair's bundles, which the server hands out: one for each game, and one with the icons of games and ranks.
// A game's own pictures are listed in its feature's build/bundle.json: { "pack": "whack", "pictures": { name: icon } }.

import fs from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';
import { iconOf, iconPackage, svgOf } from '#build/lib/icons.mjs';
import { everywhere, read } from '#build/lib/sources.mjs';
import { toWebp, webpPackages } from '#build/lib/webp.mjs';
import { flag, ranks, rosette } from './lib/rosettes.mjs';

export const folder = 'content/tavro_games/v130';
export const packages = [iconPackage, ...webpPackages];

/**
 * Widths in pixels. The key becomes part of the file name, so Gold at 128 is Icon_Small_Gold.webp.
 */
const sizes = { Small: 128, Medium: 256, Large: 512 };

/**
 * A game without a bundle.json of its own still gets a bundle, with the emblem alone, since
 * spreading undefined adds nothing. A picture that a game itself calls "emblem" replaces its
 * sprite, because it is spread later.
 */
export function jobs() {
    const games = JSON.parse(read('game/features/fair/catalogue.json'));
    const own = everywhere('build/bundle.json').map(file => JSON.parse(read(file)));
    const icons = Object.fromEntries(games.map(({ sprite }) => [sprite, sprite]));

    return [
        { pack: 'minigames_framework', pictures: icons, hasRanks: true },
        ...games.map(({ dlcPack, sprite }) =>
            ({ pack: dlcPack, pictures: { emblem: sprite, ...own.find(({ pack }) => pack === dlcPack)?.pictures } })),
    ];
}

/**
 * Keeps all pictures of a bundle in memory and writes them as one archive, named after the pack
 * without an ending. The output folder must exist already.
 */
export async function build(outputFolder, { pack, pictures, hasRanks }) {
    const { Resvg } = await import('@resvg/resvg-js');
    const files = [];
    // Without the system's fonts a drawing can't come out differently from one machine to another.
    const paint = async (name, svg, value = 512) => {
        const drawing = new Resvg(svg, { fitTo: { mode: 'width', value }, font: { loadSystemFonts: false } });
        files.push({ name: `${name}.webp`, data: await toWebp(drawing.render()) });
    };

    for (const [name, icon] of Object.entries(pictures))
        await paint(name, await emoji(icon, pack));
    // Only the framework's job sets hasRanks. It adds the flag and, for six ranks in three sizes,
    // 18 rosettes.
    if (hasRanks) {
        await paint('Icon_Progress_Bar_Flag', flag, 256);
        for (const rank of Object.keys(ranks))
            for (const [size, pixels] of Object.entries(sizes))
                await paint(`Icon_${size}_${rank}`, rosette(rank), pixels);
    }
    fs.writeFileSync(path.join(outputFolder, pack), zip(files));
}

async function emoji(icon, pack) {
    const drawing = await iconOf(icon);
    if (!drawing)
        throw new Error(`The bundle ${pack} asks for "${icon}", which the package does not have.`);
    return svgOf(drawing);
}

/** Node 20 has no checksum of its own, but gzip ends with one. */
function crc32(data) {
    // Gzip ends with four bytes of checksum and four of length, so the checksum starts eight from
    // the end. Level 0 saves time, as the packed data is thrown away.
    const packed = gzipSync(data, { level: 0 });
    return packed.readUInt32LE(packed.length - 8);
}

/** An archive that only stores: pictures are packed already. */
function zip(files) {
    const u16 = number => Buffer.from(Uint16Array.of(number).buffer);
    const u32 = number => Buffer.from(Uint32Array.of(number).buffer);
    const [entries, directory] = [[], []];
    let offset = 0;
    for (const { name, data } of files) {
        // The day takes the lowest five bits and the month the next four: 1 + (1 << 5) = 0x21. A
        // fixed date keeps the archive the same for the same pictures.
        const firstOfJanuary1980 = 0x21;
        // These 26 bytes stand alike in a file's own header and in the directory. The size comes
        // twice, packed and unpacked, which are equal when nothing is compressed. The name is
        // counted in bytes, not letters.
        const about = [u16(20), u16(0), u16(0), u16(0), u16(firstOfJanuary1980), u32(crc32(data)),
            u32(data.length), u32(data.length), u16(Buffer.byteLength(name)), u16(0)];
        entries.push(Buffer.concat([u32(0x04034b50), ...about, Buffer.from(name), data]));
        directory.push(Buffer.concat(
            [u32(0x02014b50), u16(20), ...about, Buffer.alloc(10), u32(offset), Buffer.from(name)]));
        // Moves on only after the directory has noted where this entry starts. A name of 11 bytes
        // with 100 of data takes 30 + 11 + 100, so the next entry starts at 141.
        offset += entries.at(-1).length;
    }

    const index = Buffer.concat(directory);
    // After the loop the offset is the length of all entries, which is just where the directory
    // begins.
    return Buffer.concat([...entries, index,
        u32(0x06054b50), u32(0), u16(files.length), u16(files.length), u32(index.length), u32(offset), u16(0)]);
}
