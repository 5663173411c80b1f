import { createHash } from 'node:crypto'
import { readFile, stat } from 'node:fs/promises'
import { dirname, isAbsolute, resolve } from 'node:path'

import { GitRefused } from '../files/failureKeys.ts'
import { GitFailure, runProcess } from './gitProcess.ts'
import { isInside, isSamePlace } from './realPlaces.ts'
import { expanded, personalFiles, repositoryDirs, repositoryFiles } from './repositoryFiles.ts'

export interface ConfigurationEntry {
  readonly scope: string
  /** Such as "file:.git/config". */
  readonly origin: string
  /** Section and variable in lower case, what stands between them as written. */
  readonly key: string
  readonly value: string
}

export interface Configurations {
  /** What the folder itself sets, the files that it includes among them. */
  readonly folder: readonly ConfigurationEntry[]
  /** What the person and the machine set. */
  readonly own: readonly ConfigurationEntry[]
}

const FOLDER_SCOPES: readonly string[] = ['local', 'worktree']
const READ_TIMEOUT_MS = 20_000
const READ_MAX = 8 * 1024 * 1024
const LISTING = ['config', '-z', '--show-scope', '--show-origin', '--includes', '--list']
const FINDING = ['rev-parse', '--is-bare-repository', '--absolute-git-dir', '--git-common-dir']
const VARIABLES = [
  'GIT_CONFIG_PARAMETERS',
  'GIT_CONFIG_COUNT',
  'GIT_CONFIG_GLOBAL',
  'GIT_CONFIG_SYSTEM',
  'GIT_CONFIG_NOSYSTEM',
  'XDG_CONFIG_HOME',
  'HOME',
]

interface Reading {
  readonly fingerprint: string
  readonly configurations: Configurations
  readonly files: readonly string[]
}

const readings = new Map<string, Reading>()

/** Reads again only when a file or a variable that takes part has changed. */
export async function configurationsOf(root: string): Promise<Configurations> {
  const known = readings.get(root)
  const watched = [
    ...new Set([...(await repositoryFiles(root)), ...personalFiles(), ...(known?.files ?? [])]),
  ]
  const fingerprint = await fingerprintOf(watched)
  if (known?.fingerprint === fingerprint) return known.configurations

  const configurations = await readConfigurations(root)
  // What a folder includes may lead git elsewhere than us, as "/proc/self/cwd" does, so that we would see no change.
  if (configurations.folder.some((entry) => includedFile(root, entry).length > 0)) return configurations
  const named = [...configurations.folder, ...configurations.own].flatMap((entry) => [
    ...fileOf(root, entry),
    ...includedFile(root, entry),
  ])
  const files = [...new Set([...watched, ...named])]
  // Of files first named by this reading the state before it is unknown: the next run reads once more.
  readings.set(root, { fingerprint, configurations, files })
  return configurations
}

/** The value that git takes of a key: the folder's goes before the person's, that of this run before both. */
export async function settingOf(root: string, key: string): Promise<string | undefined> {
  const { folder, own } = await configurationsOf(root)
  const given = own.filter(({ scope }) => scope === 'command')
  const value = [...own, ...folder, ...given].findLast((entry) => entry.key === key)?.value.trim()
  return value === '' ? undefined : value
}

async function readConfigurations(root: string): Promise<Configurations> {
  const listing = await ask(root, LISTING).catch((cause: unknown) => {
    if (cause instanceof GitFailure && cause.code === 'ENOENT') throw cause
    const isOld = cause instanceof GitFailure && /unknown option|show-scope/.test(cause.output)
    throw isOld ? keyed('shell.gitTooOld') : new GitRefused('its configuration could not be read')
  })
  await refuseUnseenRepository(root)
  const fields = listing.toString().split('\0')
  const entries: ConfigurationEntry[] = []
  for (let at = 0; at + 2 < fields.length; at += 3) {
    const [scope = '', origin = '', pair = ''] = fields.slice(at, at + 3)
    const [key = '', ...value] = pair.split('\n')
    entries.push({ scope, origin, key, value: value.join('\n') })
  }
  const isOfFolder = ({ scope }: ConfigurationEntry) => FOLDER_SCOPES.includes(scope)
  return { folder: entries.filter(isOfFolder), own: entries.filter((entry) => !isOfFolder(entry)) }
}

/**
 * Git finds its repository by rules of its own: where ".git" is damaged it takes the folder itself for one, and it keeps
 * blanks in names. All that is looked at would be worth nothing if it found another.
 */
async function refuseUnseenRepository(root: string) {
  const [isBare, gitDir = '', common = ''] = (await ask(root, FINDING)).toString().split('\n')
  const seen = await repositoryDirs(root)
  const isSeen =
    (await isSamePlace(gitDir, seen.gitDir)) && (await isSamePlace(resolve(root, common), seen.common))
  if (!isSeen) throw new GitRefused(`git finds another repository than the one in its .git (${gitDir})`)
  if (isBare === 'true' && !(await isInside(root, gitDir))) {
    throw new GitRefused(`its .git leads to a repository that no folder works in (${gitDir})`)
  }
}

const ask = (folder: string, args: readonly string[]) =>
  runProcess({ folder, args, timeoutMs: READ_TIMEOUT_MS, maxBytes: READ_MAX })

/** A refusal that pages word themselves. */
export const keyed = (key: string): GitRefused => new GitRefused(key, key)

/** The file that an entry makes git read as well; none for other keys. */
export function includedFile(root: string, entry: ConfigurationEntry): readonly string[] {
  if (!/^(include|includeif\..+)\.path$/is.test(entry.key)) return []
  const path = expanded(entry.value)
  const [holder] = fileOf(root, entry)
  return [isAbsolute(path) ? path : resolve(holder === undefined ? root : dirname(holder), path)]
}

function fileOf(root: string, { origin }: ConfigurationEntry): readonly string[] {
  return origin.startsWith('file:') ? [resolve(root, origin.slice('file:'.length))] : []
}

async function fingerprintOf(files: readonly string[]): Promise<string> {
  const states = await Promise.all([...files].sort().map(stateOf))
  const numbered = Object.keys(process.env).filter((name) => /^GIT_CONFIG_(KEY|VALUE)_\d+$/.test(name))
  const variables = [...VARIABLES, ...numbered.sort()].map((name) => `${name}=${process.env[name] ?? ''}`)
  return [...states, ...variables].join('\u0001')
}

async function stateOf(path: string): Promise<string> {
  const status = await stat(path, { bigint: true }).catch(() => undefined)
  if (status === undefined) return `${path}\0-`
  const { ino, size, mtimeNs, ctimeNs } = status
  // Every commit writes into the folder of the repository, and says nothing about its settings by that.
  if (status.isDirectory()) return `${path}\0${ino}`
  const isSmallFile = status.isFile() && size <= READ_MAX
  const content = isSmallFile ? await readFile(path).catch(() => undefined) : undefined
  const digest = content === undefined ? '' : createHash('sha256').update(content).digest('hex')
  return `${path}\0${ino}:${size}:${mtimeNs}:${ctimeNs}\0${digest}`
}
