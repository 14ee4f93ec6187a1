// The pictures that go with the jigsaw's reminders. The server hands them out.

export { build, packages } from '#build/pictures.mjs';

export const folder = 'content/jigsaw';

export const jobs = () => [{ name: 'piece', icon: 'puzzle-piece' }, { name: 'picture', icon: 'framed-picture' }];
