// The pictures that go with the cup's reminders. The server hands them out.

export { build, packages } from '#build/pictures.mjs';

export const folder = 'content/cup';

export const jobs = () => Object.entries({
    strt: 'trophy', pod: '1st-place-medal', n_pod: 'sports-medal', def_1: 'chart-increasing', def_2: 'red-apple',
    rtc: 'wrapped-gift', end: 'hourglass-not-done',
}).map(([name, icon]) => ({ name, icon }));
