import type { HistoryRow, OlderFile } from '#bridge/channels/history.ts'

import { UNIT, wholeFrom } from './commitLog.ts'
import { textsOf, treeAt } from './readAt.ts'
import { isRepository } from './repositoryFiles.ts'
import { gitOr } from './runGit.ts'
import { allTags } from './tags.ts'

/** Commits with their labels. The paths may hold patterns. */
export async function history(
  root: string,
  limit = 50,
  paths: readonly string[] = [],
): Promise<readonly HistoryRow[]> {
  if (!(await isRepository(root))) return []
  const format = `--format=${['%H', '%at', '%an', '%s'].join(UNIT)}`
  const within = paths.length > 0 ? ['--', ...paths] : []
  const log = await gitOr('', root, ['log', `-n${wholeFrom(limit, 1)}`, format, ...within])
  const labels = await labelsByCommit(root)
  return log
    .split('\n')
    .filter(Boolean)
    .map((line) => {
      const [sha = '', seconds, author = '', ...subject] = line.split(UNIT)
      return {
        sha,
        subject: subject.join(UNIT),
        at: Number(seconds) * 1000,
        author,
        labels: labels.get(sha) ?? [],
      }
    })
}

async function labelsByCommit(root: string): Promise<ReadonlyMap<string, readonly string[]>> {
  const labels = new Map<string, string[]>()
  for (const { name, sha, message } of await allTags(root)) {
    labels.set(sha, [...(labels.get(sha) ?? []), message || name])
  }
  return labels
}

/** The texts below a folder as they were at a commit, by their paths in it. */
export async function filesAt(root: string, sha: string, prefix: string): Promise<readonly OlderFile[]> {
  const folder = prefix.replace(/\/+$/, '')
  const rows = (await treeAt(root, sha, folder)).filter(({ path }) => !path.endsWith('.png'))
  const texts = await textsOf(
    root,
    rows.map(({ blob }) => blob),
  )
  return rows.flatMap(({ path, blob }) => {
    const text = texts[blob]
    const inner = path.startsWith(`${folder}/`) ? path.slice(folder.length + 1) : path
    return text === undefined ? [] : [{ path: inner, text }]
  })
}
