// Keeps a drawing of resvg's as WebP: a seventh of a PNG, and no eye can tell them apart.

import fs from 'node:fs';
import path from 'node:path';
import { assets } from './sources.mjs';

export const webpPackages = ['@jsquash/webp', '@resvg/resvg-js'];

const quality = { quality: 90, use_sharp_yuv: 1 }; // without the second, thin red lines lose their colour

let encoder;

export async function saveWebp(file, drawing) {
    fs.mkdirSync(path.dirname(file), { recursive: true });
    fs.writeFileSync(file, await toWebp(drawing));
}

export async function toWebp({ width, height, pixels }) {
    const encode = await (encoder ??= load());
    return Buffer.from(await encode({ width, height, data: withFullColours(pixels) }, quality));
}

/** The package looks for its code on the web, so it gets it from here. */
async function load() {
    const { default: encode, init } = await import('@jsquash/webp/encode.js');
    const code = path.join(assets, 'node_modules/@jsquash/webp/codec/enc/webp_enc_simd.wasm');
    await init(await WebAssembly.compile(fs.readFileSync(code)));
    return encode;
}

/** Resvg's pixels are the darker the less one sees of them. A file has their full colours. */
function withFullColours(pixels) {
    const full = new Uint8ClampedArray(pixels);
    for (let i = 0; i < full.length; i += 4) {
        const seen = full[i + 3] / 255;
        if (seen > 0 && seen < 1)
            for (let channel = i; channel < i + 3; channel++)
                full[channel] /= seen;
    }
    return full;
}
