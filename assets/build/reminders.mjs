// The pictures that go with two reminders. The server hands them out.

export { build, packages } from './pictures.mjs';

export const folder = 'content/GlyphoraRpnImg';

export const jobs = () => [{ name: 'DailyReward', icon: 'wrapped-gift' }, { name: 'PostAdClick', icon: 'coin' }];
