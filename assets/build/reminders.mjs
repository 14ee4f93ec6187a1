// The pictures that the game's own reminders name. The server hands them out.

export { build, packages } from './pictures.mjs';

export const folder = 'content/GlyphoraRpnImg';

export const jobs = () => Object.entries({
    DailyReward: 'wrapped-gift', PostAdClick: 'coin', FreeHint1hr: 'light-bulb',
    Test_custom_small: 'test-tube', Test_custom_large: 'microscope', // a tester's
}).map(([name, icon]) => ({ name, icon }));
