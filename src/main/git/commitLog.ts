import type { Commit, LogWanted } from '#bridge/channels/history.ts'

import { isInside, isSha, literal } from './paths.ts'
import { isRepository } from './repositoryFiles.ts'
import { gitOr } from './runGit.ts'

/** Control characters that stand between the fields of a listing, since names do not hold them. */
export const UNIT = '\u001F'
const RECORD = '\u001E'

const FORMAT = `${RECORD}${['%H', '%P', '%at', '%an', '%B'].join(UNIT)}`
/** What a person may have set for their own eyes. */
const AS_IT_IS = ['-c', 'log.follow=false', '-c', 'log.showRoot=true']
const RAW_CHANGE = /^\n?:\d+ \d+ (?<before>[0-9a-f]+) (?<after>[0-9a-f]+) [A-Z]\d*$/
const NO_BLOB = /^0+$/

/** Commits, the latest first, each with what it changed. */
export async function commitLog(root: string, wanted: LogWanted): Promise<readonly Commit[]> {
  const { limit, skip = 0, paths, grep, tip, firstParent = false, bare = false } = wanted
  const kept = paths?.filter(isInside)
  if ((tip !== undefined && !isSha(tip)) || kept?.length === 0 || !(await isRepository(root))) return []

  const span = [`-n${wholeFrom(limit, 1)}`, `--skip=${wholeFrom(skip, 0)}`]
  const from = [tip ?? 'HEAD', '--', ...(kept ?? []).map(literal)]
  const log = await gitOr('', root, [
    ...AS_IT_IS,
    'log',
    '-z',
    ...span,
    '--no-renames',
    ...(bare ? [] : ['--raw', '--no-abbrev']),
    `--format=${FORMAT}`,
    ...(kept ? ['--full-history'] : []),
    ...(firstParent ? ['--first-parent'] : []),
    ...(grep === undefined ? [] : ['--fixed-strings', `--grep=${grep}`]),
    ...from,
  ])
  return commitsIn(log, bare)
}

export const wholeFrom = (value: number, least: number): number => Math.max(least, Math.trunc(value) || 0)

/** A commit cannot hold the character that ends its fields here, so that no message passes for another commit. */
function commitsIn(log: string, bare: boolean): readonly Commit[] {
  const commits: Commit[] = []
  let changed: string[] = []
  let blobs: Record<string, readonly [string, string]> = {}
  const fields = log.split('\0')[Symbol.iterator]()
  for (const field of fields) {
    if (field.startsWith(RECORD)) {
      changed = []
      blobs = {}
      commits.push({ ...described(field.slice(1)), changed, ...(!bare && { blobs }) })
      continue
    }
    const { before, after } = RAW_CHANGE.exec(field)?.groups ?? {}
    if (before === undefined || after === undefined) continue
    const path = String(fields.next().value)
    changed.push(path)
    blobs[path] = [before.replace(NO_BLOB, ''), after.replace(NO_BLOB, '')]
  }
  return commits
}

function described(text: string) {
  const [sha = '', parents = '', seconds = '', author = '', ...rest] = text.split(UNIT)
  const message = rest.join(UNIT).replace(/\n+$/, '')
  return {
    sha,
    parents: parents.split(' ').filter(Boolean),
    at: Number(seconds) * 1000,
    author,
    subject: message.split('\n', 1)[0]!,
    message,
  }
}
