import type { LogWanted } from '#bridge/channels/history.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { isSpacedLabel } from '#shared/files/labelSlug.ts'

import { answer } from '../files/answer.ts'
import { isGranted, rootFrom } from '../files/grantedFolders.ts'
import { pathRefused } from '../files/safePath.ts'
import { commitLog } from './commitLog.ts'
import { commitPaths } from './commitPaths.ts'
import { headOf } from './commits.ts'
import { gitAvailable } from './gitVersion.ts'
import { filesAt, history } from './olderHistory.ts'
import { pull } from './pull.ts'
import { push } from './push.ts'
import { blobsAt, readAt, sizesOf, textsOf, treeAt } from './readAt.ts'
import { readiness } from './readiness.ts'
import { remote } from './remote.ts'
import { isRepository } from './repositoryFiles.ts'
import { resolve } from './resolve.ts'
import { snapshot } from './snapshot.ts'
import { excludeLocalSettings, initRepository, startHistory } from './startHistory.ts'
import { allTags, label, tagCommit } from './tags.ts'
import { changes } from './workingChanges.ts'

const LONGEST_LABEL = 200

/** Answers what pages ask of the history of a folder. One that is not granted is never touched. */
export function registerGitChannels(): void {
  answerKeeping()
  answerSync()
  answerReads()
  answerLabels()
}

function answerKeeping() {
  answer('history:available', () => gitAvailable())
  answer('history:changes', async (_, root) => (isGranted(root) ? changes(root) : []))
  answer('history:commitPaths', (_, root, paths, message) => {
    if (!isGranted(root) || !isStrings(paths) || !isText(message)) throw pathRefused()
    return commitPaths(root, paths, message)
  })
  answer('history:excludeLocal', async (_, root) => {
    if (isGranted(root)) await excludeLocalSettings(root)
  })
  answer('history:init', (_, root) => initRepository(rootFrom(root)))
  answer('history:isRepository', async (_, root) => isGranted(root) && isRepository(root))
  answer('history:readiness', (_, root) => readiness(rootFrom(root)))
  answer('history:snapshot', (_, root, message) => {
    if (!isText(message)) throw pathRefused()
    return snapshot(rootFrom(root), message)
  })
  answer('history:startHistory', (_, root) => startHistory(rootFrom(root)))
}

function answerSync() {
  answer('history:pull', async (_, root) => (isGranted(root) ? pull(root) : 'no-remote'))
  answer('history:push', async (_, root) => (isGranted(root) ? push(root) : 'no-remote'))
  answer('history:remote', async (_, root) => (isGranted(root) ? remote(root) : undefined))
  answer('history:resolve', async (_, root, side) => {
    const isSide = side === 'theirs' || side === 'ours'
    return isGranted(root) && isSide ? resolve(root, side) : 'no-remote'
  })
}

function answerReads() {
  answer('history:blobsAt', async (_, root, at) => {
    const pairs = Array.isArray(at) ? at.map(pairFrom) : [undefined]
    return isGranted(root) && pairs.every((pair) => pair !== undefined) ? blobsAt(root, pairs) : []
  })
  answer('history:filesAt', async (_, root, sha, prefix) => {
    const isPrefix = isText(prefix) && /^[\w./-]*$/.test(prefix) && !prefix.includes('..')
    return isGranted(root) && isShortSha(sha) && isPrefix ? filesAt(root, sha, prefix) : []
  })
  answer('history:head', async (_, root) => (isGranted(root) ? headOf(root) : undefined))
  answer('history:history', async (_, root, limit, paths) => {
    const within = paths === undefined ? [] : paths
    if (!isGranted(root) || !isStrings(within) || !within.every(isHistoryPath)) return []
    return history(root, typeof limit === 'number' ? limit : undefined, within)
  })
  answer('history:log', async (_, root, wanted) => {
    const log = logFrom(wanted)
    return isGranted(root) && log !== undefined ? commitLog(root, log) : []
  })
  answer('history:readAt', async (_, root, sha, paths) =>
    isGranted(root) && isText(sha) && isStrings(paths) ? readAt(root, sha, paths) : [],
  )
  answer('history:sizes', async (_, root, ids) =>
    isGranted(root) && isStrings(ids) ? sizesOf(root, ids) : {},
  )
  answer('history:texts', async (_, root, ids) =>
    isGranted(root) && isStrings(ids) ? textsOf(root, ids) : {},
  )
  answer('history:treeAt', async (_, root, sha, within) =>
    isGranted(root) && isText(sha) && isText(within) ? treeAt(root, sha, within) : [],
  )
}

function answerLabels() {
  answer('history:label', async (_, root, sha, name) => {
    const isLabel = isText(name) && name.length <= LONGEST_LABEL
    return isGranted(root) && isShortSha(sha) && isLabel ? label(root, sha, name) : 'unnamed'
  })
  answer('history:tag', (_, root, sha, name, message) => {
    if (!isText(sha) || !isText(name) || !isSpacedLabel(name) || !isText(message)) throw pathRefused()
    return tagCommit(rootFrom(root), sha, name, message)
  })
  answer('history:tags', async (_, root) => (isGranted(root) ? allTags(root) : []))
}

const isText = (value: unknown): value is string => typeof value === 'string'

const isStrings = (value: unknown): value is readonly string[] => Array.isArray(value) && value.every(isText)

const isShortSha = (value: unknown): value is string => isText(value) && /^[0-9a-f]{7,40}$/.test(value)

/** These reach git as patterns, so they hold little else than plain names. */
const isHistoryPath = (path: string) => /^\w[\w./*-]*$/.test(path) && !path.includes('..')

function pairFrom(value: unknown) {
  const { sha, path } = recordOf(value)
  return isText(sha) && isText(path) ? { sha, path } : undefined
}

function logFrom(value: unknown): LogWanted | undefined {
  const { limit, skip, paths, grep, tip, firstParent, bare } = recordOf(value)
  if (typeof limit !== 'number' || (skip !== undefined && typeof skip !== 'number')) return undefined
  if (paths !== undefined && !isStrings(paths)) return undefined
  if ((grep !== undefined && !isText(grep)) || (tip !== undefined && !isText(tip))) return undefined
  return {
    limit,
    ...(skip !== undefined && { skip }),
    ...(paths !== undefined && { paths }),
    ...(grep !== undefined && { grep }),
    ...(tip !== undefined && { tip }),
    firstParent: firstParent === true,
    bare: bare === true,
  }
}
