// The ranks' rosettes and the checkpoint's flag, each in a square of 512.

const star = (radius, inner = 0.48) => polygon(10, i => radius * (i % 2 ? inner : 1));

/** The light, the deep and the darkest tone of its ribbon, and the sign on its button. */
export const ranks = {
    None: { tones: ['#C9C9C9', '#8A8A8A', '#525252'], sign: `<circle r="36"/>` },
    Gold: { tones: ['#FFE566', '#E0AE1C', '#96690A'], sign: `<path d="${star(62)}"/>` },
    Platinum: {
        tones: ['#CDB2F5', '#9270CF', '#563B8C'],
        sign: [[0, -28], [-33, 24], [33, 24]]
            .map(([x, y]) => `<path transform="translate(${x} ${y})" d="${star(32)}"/>`).join(''),
    },
    Ruby: {
        tones: ['#FF7088', '#E1163C', '#8E0A24'],
        sign: `<path d="M-26-54H26L46-30V30L26 54H-26L-46 30V-30Z"/>
            <path fill="#fff" fill-opacity=".35" stroke="none" d="M-14-32H14L24-18V18L14 32H-14L-24 18V-18Z"/>`,
    },
    Diamond: {
        tones: ['#C4E6FF', '#62B4F3', '#2A6FB0'],
        sign: `<path d="M-34-42H34L60-10 0 58-60-10Z"/>
            <path fill="none" stroke-width="3" d="M-60-10H60M-34-42-20-10 0-42 20-10 34-42M-20-10 0 58 20-10"/>`,
    },
    Master: {
        tones: ['#FFCE63', '#FF8F1F', '#A8480A'],
        sign: `<path d="M-48 40-60-30-26-2 0-52 26-2 60-30 48 40Z"/>
            <path fill="none" stroke-width="4" d="M-50 22H50"/>`,
    },
};

/**
 * Drawn at import, before the lines of svg are reached, which works only because svg is a hoisted
 * function declaration. Later shapes cover earlier ones: the cloth starts at the pole's right
 * edge, 112 + 34 = 146, and the knob hides the pole's top.
 */
export const flag = svg(`
    <linearGradient id="cloth" x2="1" y2=".3">
        <stop stop-color="#FF7A4D"/><stop offset=".5" stop-color="#D9381E"/><stop offset="1" stop-color="#F5653B"/>
    </linearGradient>
    <rect x="112" y="50" width="34" height="440" rx="17" fill="#B9793A"/>
    <rect x="130" y="60" width="9" height="415" rx="4" fill="#EDBF7F"/>
    <path d="M146 78C250 50 330 150 476 160 360 260 260 230 146 296Z" fill="url(#cloth)"/>
    <circle cx="129" cy="48" r="32" fill="#FFC83A"/>`);

/**
 * Layers a rosette from back to front: tails, coloured pleats, cream pleats, button, sign, gloss.
 * The rank must be a key of ranks, or the destructuring throws.
 */
export function rosette(rank) {
    const { tones: [light, deep, dark], sign } = ranks[rank];
    // A tail hangs from the rosette's centre, and the pleats drawn later hide its upper end.
    // Turned by 19 degrees, its lowest corner lies about 302 below the centre, at 498 of 512, so a
    // longer tail would soon be cut off.
    const tail = turn => `<g transform="rotate(${turn})">
        <path d="M-56 0H56V300L0 258-56 300Z" fill="url(#tail)"/>
        <path d="M-36 0V284M36 0V284" stroke="#FFF4DC" stroke-opacity=".85" stroke-width="7"/></g>`;
    // The group's shift makes (0, 0) the rosette's centre, which is why the signs are drawn around
    // zero. Parts of a sign that set their own fill or stroke override the group's.
    return svg(`
        <linearGradient id="tail" x2="0" y2="1">
            <stop offset=".5" stop-color="${dark}"/><stop offset=".8" stop-color="${deep}"/>
        </linearGradient>
        <linearGradient id="pleat" y2=".2">
            <stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/>
        </linearGradient>
        <linearGradient id="cream" y2=".2">
            <stop stop-color="#FFFBEE"/><stop offset="1" stop-color="#E9D3A4"/>
        </linearGradient>
        <linearGradient id="rim" x1="1" x2="0" y2="1">
            <stop stop-color="#FFF0A8"/><stop offset="1" stop-color="#C98A1B"/>
        </linearGradient>
        <linearGradient id="sign" x2="0" y2="1">
            <stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/>
        </linearGradient>
        <g transform="translate(256 196)">
            ${tail(19)}${tail(-19)}
            ${pleats(24, 184, 'pleat', dark)}
            <circle r="146" fill="${dark}" opacity=".4"/>
            ${pleats(20, 138, 'cream', '#B08F55')}
            <circle r="105" cy="4" fill="#6B4210" opacity=".45"/>
            <circle r="100" fill="url(#rim)"/>
            <circle r="85" fill="${dark}"/>
            <g fill="url(#sign)" stroke="#FFF8E0" stroke-width="5" stroke-linejoin="round">${sign}</g>
            <path d="M-66-42A78 78 0 0 1 66-42Q0-66-66-42" fill="#fff" opacity=".16"/>
        </g>`);
}

/**
 * Gives no width or height, so whoever renders the drawing picks its size.
 */
function svg(body) {
    return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 512">${body}</svg>`;
}

/**
 * Corners run clockwise from the top, as y grows downwards. A radius for each corner lets a star
 * alternate between tips and notches.
 */
function polygon(corners, radiusAt) {
    // For star(62), corner 0 is 0.0,-62.0, and corner 1, at 36 degrees and radius 29.76, is
    // 17.5,-24.1.
    const point = i => [Math.sin(2 * Math.PI * i / corners), -Math.cos(2 * Math.PI * i / corners)]
        .map(part => (part * radiusAt(i)).toFixed(1));
    return `M${Array.from({ length: corners }, (_, i) => point(i)).join('L')}Z`;
}

/** A ring of folded ribbon. */
function pleats(count, radius, fill, crease) {
    // Half the width of a fold. With 24 folds at radius 184 it is about 23.3, while a fold's share
    // of the circle at its corners is 22.4, so neighbours overlap a little and leave no gap.
    const half = radius * Math.tan(Math.PI / count) * 0.96;
    // A wedge from the centre with a bulging end. The curve goes only halfway to its control
    // point, so it peaks 1 short of the radius.
    const outline = `M0 0L${-half} ${14 - radius}Q0 ${-12 - radius} ${half} ${14 - radius}Z`;
    return Array.from({ length: count }, (_, i) => `<path transform="rotate(${360 * i / count})" d="${outline}"
        fill="url(#${fill})" stroke="${crease}" stroke-opacity=".55" stroke-width="2"/>`).join('');
}
