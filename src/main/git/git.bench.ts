import { execFileSync } from 'node:child_process'
import { mkdtemp, realpath, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import type { Measures } from '#test/drivers/measure.ts'

import { commitLog } from './commitLog.ts'

const COMMITS = 5000

/** What git reads to make the history at once. */
const history = () =>
  Array.from({ length: COMMITS }, (_, at) => {
    const text = `{ "number": ${at} }\n`
    return [
      'commit refs/heads/main',
      `committer Ada <ada@example.org> ${1_600_000_000 + at} +0000`,
      'data 7\nChange\n',
      `M 100644 inline scopes/${at % 50}/model.json`,
      `data ${text.length}\n${text}`,
    ].join('\n')
  }).join('\n')

export default async function git(): Promise<Measures> {
  const root = await realpath(await mkdtemp(join(tmpdir(), 'bench-')))
  const run = (...args: readonly string[]) =>
    execFileSync('git', args, { cwd: root, maxBuffer: 64 * 1024 * 1024 })
  run('init', '-q', '-b', 'main')
  execFileSync('git', ['fast-import', '--quiet'], { cwd: root, input: history() })
  run('reset', '-q', '--hard')

  const listed = await commitLog(root, { limit: COMMITS })
  if (listed.length !== COMMITS) throw new Error(`The log has ${listed.length} commits.`)
  return {
    rows: [
      {
        what: 'the log of 5,000 commits with what each changed',
        ours: () => commitLog(root, { limit: COMMITS }),
        plain: () => run('log', '--raw', '--no-abbrev'),
      },
    ],
    close: () => rm(root, { recursive: true, force: true }),
  }
}
