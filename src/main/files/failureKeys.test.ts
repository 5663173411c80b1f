import { expect, test } from 'vitest'

import { GitRefused, sayable } from './failureKeys.ts'

const failed = (code: string) => Object.assign(new Error('/home/a/b: no'), { code })

test.each([
  { cause: new Error('shell.gitTooOld'), says: 'shell.gitTooOld' },
  { cause: new GitRefused('a filter is set'), says: 'shell.gitRefused: a filter is set' },
  { cause: failed('EROFS'), says: 'shell.folderNoAccess', notes: 'EROFS' },
  { cause: failed('ENOSPC'), says: 'shell.diskFull', notes: 'ENOSPC' },
  { cause: failed('EIO'), says: 'shell.folderUnavailable', notes: 'EIO' },
  { cause: 'no', says: 'shell.folderUnavailable', notes: 'unknown' },
  { channel: 'history:tags', cause: failed('EACCES'), says: 'shell.historyFailed', notes: 'EACCES' },
])('$cause is said as $says', ({ channel = 'files:write', cause, says, notes }) => {
  const noted: string[] = []
  expect(sayable(channel, cause, (line) => noted.push(line)).message).toBe(says)
  expect(noted).toEqual(notes === undefined ? [] : [`${channel} failed: ${notes}`])
})
