import { expect, test } from 'vitest'

import { selfReplacement } from './installation.ts'

const inside = (bundle: string) => `${bundle}/Contents/MacOS/App`

test.each([
  { platform: 'darwin', executable: inside('/tmp/App.app'), reason: undefined },
  { platform: 'darwin', executable: inside('/Volumes/App/App.app'), reason: 'mountedVolume' },
  { platform: 'darwin', executable: inside('/x/AppTranslocation/1/App.app'), reason: 'translocated' },
  { platform: 'darwin', executable: inside('/nowhere/App.app'), reason: 'notWritable' },
  { platform: 'linux', executable: '/usr/bin/app', reason: 'packageManager' },
  { platform: 'linux', executable: '/usr/bin/app', appImage: '/tmp/App', reason: undefined },
  { platform: 'linux', executable: '/usr/bin/app', appImage: '/nowhere/App', reason: 'notWritable' },
  { platform: 'win32', executable: 'C:\\App\\App.exe', reason: undefined },
  { platform: 'freebsd', executable: '/usr/bin/app', reason: 'platform' },
])('on $platform, $executable says whether it can replace itself: $reason', ({ reason, ...installation }) => {
  expect(selfReplacement({ packaged: true, ...installation })).toBe(reason)
  expect(selfReplacement({ packaged: false, ...installation })).toBe('development')
})
