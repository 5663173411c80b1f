import { writeFileSync } from 'node:fs'
import { devNull } from 'node:os'
import { basename, join, resolve } from 'node:path'

import { GitRefused } from '../files/failureKeys.ts'
import { isWithin } from '../files/safePath.ts'
import { stands } from '../files/standing.ts'
import { type ConfigurationEntry, configurationsOf, includedFile } from './configurations.ts'
import { isInside, isSamePlace, realOf } from './realPlaces.ts'
import { refuseLinksOut } from './refuseLinksOut.ts'
import { refuseRemotes } from './remoteRefusals.ts'
import { repositoryDirs, textOf } from './repositoryFiles.ts'
import {
  EXTENSIONS,
  FIRST_VALUE,
  matches,
  mayStand,
  neutralValue,
  NO_TAKING_BACK,
  requiredFilter,
  type Settings,
} from './settingRules.ts'

/** Settings that hold many values. An empty one takes back all that came before it. */
const LISTS = [
  { whole: 'credential.helper', pattern: /^credential\.(.+\.)?helper$/, isShadowed: false },
  // Of these git takes only the ones of the address that fits best.
  { whole: 'http.extraheader', pattern: /^http\.(.+\.)?extraheader$/, isShadowed: true },
] as const

const REMOTE_COMMANDS: readonly string[] = ['fetch', 'lfs', 'ls-remote', 'pull', 'push', 'remote']

let noHooks = devNull

/**
 * Names the place where git looks for hooks, so that it never finds those of a folder. It is a file: into a folder
 * git-lfs puts hooks of its own, which git would then run everywhere. Earlier versions keep a folder "no-git-hooks"
 * beside it, and would not start over a file of that name.
 */
export function keepNoHooksIn(userData: string): void {
  noHooks = join(userData, 'no-hooks')
  writeFileSync(noHooks, '')
}

/** Switches off every way in which git would start another program, or write words in another encoding. */
const FIXED: readonly (readonly [string, string])[] = [
  ['core.fsmonitor', 'false'],
  ['protocol.ext.allow', 'never'],
  ['core.alternateRefsCommand', ''],
  ['log.showSignature', 'false'],
  ['submodule.recurse', 'false'],
  ['fetch.recurseSubmodules', 'false'],
  ['push.recurseSubmodules', 'no'],
  ['i18n.commitEncoding', 'UTF-8'],
  ['i18n.logOutputEncoding', 'UTF-8'],
]

/** Tidying up deletes what git takes for left over. A folder that says what that is gets none from here. */
const TIDYING = /^(gc|maintenance)\./
const NO_TIDYING: readonly (readonly [string, string])[] = [
  ['gc.auto', '0'],
  ['maintenance.auto', 'false'],
]

const ALWAYS_SET: readonly string[] = [
  'core.hookspath',
  'http.sslverify',
  ...FIXED.map(([key]) => key.toLowerCase()),
]

/** The options of every run, whatever the folder sets. */
export const always = (): readonly string[] => settings([['core.hooksPath', noHooks], ...FIXED])

/** The options in front of a git command, without which it never runs in a folder. May refuse the run. */
export async function guardedFlags(root: string, args: readonly string[]): Promise<readonly string[]> {
  await refuseRepositoryOfAnother(root)
  await refuseLinksOut(root, commandOf(args))
  // Without a repository there is no configuration of the folder's own.
  if (commandOf(args) === 'init') return always()

  const { folder, own } = await configurationsOf(root)
  const verifies = valuesIn(own)('http.sslverify').at(-1) ?? 'true'
  return [
    ...always(),
    ...(await folderFlags(root, folder, own, args)),
    ...settings([['http.sslVerify', verifies]]),
    `--work-tree=${root}`,
  ]
}

async function folderFlags(
  root: string,
  folder: readonly ConfigurationEntry[],
  own: readonly ConfigurationEntry[],
  args: readonly string[],
): Promise<readonly string[]> {
  const context: Settings = { theirs: valuesIn(own), folder: valuesIn(folder) }
  const overrides: (readonly [string, string])[] = []
  const listed: string[] = []
  // Names between the dots differ by letter case, and git obeys each of them.
  for (const key of new Set(folder.map((entry) => entry.key))) {
    if (await settledApart(root, key, context)) continue
    if (LISTS.some(({ pattern }) => pattern.test(key))) listed.push(key)
    else if (!mayStand(key)) overrides.push([key, overriding(context, key)])
  }
  for (const list of LISTS) overrides.push(...ownList(list, listed, own))
  if (folder.some(({ key }) => TIDYING.test(key))) overrides.push(...NO_TIDYING)

  await refuseIncludesInWorkTree(root, folder)
  if (REMOTE_COMMANDS.includes(commandOf(args))) await refuseRemotes(root, folder, own, args)
  return settings(overrides)
}

/** Whether the key needs nothing more. Refuses what no option can put right. */
async function settledApart(root: string, key: string, { folder }: Settings): Promise<boolean> {
  if (key.includes('=')) {
    throw new GitRefused(`its configuration names a key no setting can reach (${key})`)
  }
  if (ALWAYS_SET.includes(key)) return true
  if (key === 'core.worktree') {
    const place = folder(key).at(-1) ?? ''
    const { gitDir } = await repositoryDirs(root)
    if (await isSamePlace(resolve(gitDir, place), root)) return true
    throw new GitRefused(`its configuration works in another folder (core.worktree = ${place})`)
  }
  if (key.startsWith('extensions.') && !EXTENSIONS.includes(key.slice('extensions.'.length))) {
    throw new GitRefused(`its configuration names a repository extension this app does not know (${key})`)
  }
  if (matches(FIRST_VALUE, key)) {
    throw new GitRefused(`its configuration names a program no setting can override (${key})`)
  }
  if (matches(NO_TAKING_BACK, key)) {
    throw new GitRefused(
      `its configuration rewrites remote addresses in a way no setting can take back (${key})`,
    )
  }
  return false
}

function overriding(context: Settings, key: string): string {
  if (/^filter\..+\.required$/.test(key)) return requiredFilter(context, key)
  const value = context.theirs(key).at(-1) ?? neutralValue(context, key)
  if (value !== undefined) return value
  throw new GitRefused(
    `its configuration sets ${key}, which this app does not run git with; ` +
      'remove it, or use git yourself in this folder',
  )
}

/** Empties a list that the folder has added to, and gives the person's own values again, each once. */
function ownList(
  { whole, pattern, isShadowed }: (typeof LISTS)[number],
  listed: readonly string[],
  own: readonly ConfigurationEntry[],
): readonly (readonly [string, string])[] {
  const keys = listed.filter((key) => pattern.test(key))
  if (keys.length === 0) return []

  const scoped = keys.filter((key) => key !== whole)
  const theirs = own.filter(({ key }) => pattern.test(key))
  const repeated = isShadowed ? scoped : []
  return [
    ...[whole, ...scoped].map((key) => [key, ''] as const),
    ...theirs.filter(({ key }) => !repeated.includes(key)).map(({ key, value }) => [key, value] as const),
    ...repeated.flatMap((key) =>
      theirs.filter((entry) => [whole, key].includes(entry.key)).map(({ value }) => [key, value] as const),
    ),
  ]
}

/** A ".git" may lead to a repository kept elsewhere, but not to the one that another folder works in. */
async function refuseRepositoryOfAnother(root: string) {
  const { dotGit, gitDir, common } = await repositoryDirs(root)
  const [real, shared, home] = await Promise.all([gitDir, common, root].map(realOf))
  if (real === undefined || shared === undefined || home === undefined) return
  if (shared === join(home, '.git')) return
  // Where none stands yet, git would make one out of whatever folder that is.
  if (real === shared && basename(real) !== '.git' && (await stands(join(real, 'objects')))) return

  // Only the other repository can say that this folder is one of its work trees.
  const registered = (await textOf(join(real, 'gitdir'))).trim()
  if (real !== shared && isWithin(shared, real) && (await isSamePlace(resolve(real, registered), dotGit)))
    return
  throw new GitRefused(`its .git leads to the repository of another folder (${shared})`)
}

async function refuseIncludesInWorkTree(root: string, folder: readonly ConfigurationEntry[]) {
  for (const entry of folder) {
    for (const file of includedFile(root, entry)) {
      if ((await isInside(root, file)) && !(await isInside(join(root, '.git'), file))) {
        throw new GitRefused(
          `its configuration includes a file in the folder itself, where anything can write it (${entry.key})`,
        )
      }
    }
  }
}

/** The first argument that is neither an option of git itself nor the value of one. */
function commandOf(args: readonly string[]): string {
  return args.find((arg, at) => !arg.startsWith('-') && args[at - 1] !== '-c') ?? ''
}

const settings = (pairs: readonly (readonly [string, string])[]): readonly string[] =>
  pairs.flatMap(([key, value]) => ['-c', `${key}=${value}`])

const valuesIn = (entries: readonly ConfigurationEntry[]) => (key: string) =>
  entries.filter((entry) => entry.key === key).map(({ value }) => value)
