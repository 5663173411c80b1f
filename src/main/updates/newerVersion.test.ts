import { expect, test } from 'vitest'

import { isNewerVersion, parseVersion } from './newerVersion.ts'

test.each([
  { text: 'v1.2', version: { numbers: [1, 2, 0], prerelease: '' } },
  { text: ' 1.2.3-beta.1-x+build-5 ', version: { numbers: [1, 2, 3], prerelease: 'beta.1-x' } },
  ...['1.2.3.4', '1..2', '1.x', ''].map((text) => ({ text, version: undefined })),
])('"$text" reads as a version or as none', ({ text, version }) => {
  expect(parseVersion(text)).toEqual(version)
})

test('each build is newer than those before it, and than nothing else', () => {
  const builds = ['1.9.9', '1.10.0-beta', '1.10.0-beta.9', '1.10.0-beta.10', '1.10.0-rc.1', '1.10.0', '2']
  for (const [index, build] of builds.entries()) {
    expect(builds.filter((other) => isNewerVersion(build, other))).toEqual(builds.slice(0, index))
  }
  expect(isNewerVersion('latest', '1.0')).toBe(false)
})
