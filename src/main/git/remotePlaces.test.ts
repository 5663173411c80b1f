import { homedir, hostname } from 'node:os'

import { expect, test } from 'vitest'

import { localPathOf } from './remotePlaces.ts'

const home = homedir()

test.each([
  ['../kept.git', '/work/kept.git'],
  ['/srv/a.git', '/srv/a.git'],
  ['file:///srv/a%20b', '/srv/a b'],
  ['file://LocalHost./srv/a', '/srv/a'],
  ['ssh://me@localhost:22/srv/a', '/srv/a'],
  ['git+ssh://127.0.0.1/~/a', `${home}/a`],
  [`ssh://${hostname()}/srv/a`, '/srv/a'],
  ['[::1]:a', `${home}/a`],
  ['me@localhost:~/a', `${home}/a`],
  ['me@2130706433:/srv/a', '/srv/a'],
  ['-oProxyCommand=x:/srv/a', undefined],
  ['git@host.invalid:a/b.git', undefined],
  ['https://localhost/a', undefined],
])('%s names the place %s on this machine', async (address, place) => {
  await expect(localPathOf('/work/folder', address)).resolves.toBe(place)
})
