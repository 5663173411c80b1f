/*
 * Checks the history of a folder's scopes against a real git repository in a temporary folder.
 * Scopes are changed through the repositories and recorded as commits, or committed with git
 * directly as another person would, and then the entries and past states are read back by the
 * scope's identity. Further tests cover paging, what a snapshot takes in and a merge in progress.
 * The last two need no folder: they check how commit messages are parsed and how texts are split
 * into batches.
 */
import { appendFile, readFile, rename, rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import type { Command } from '#renderer/model/commands/command.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { moveScope } from '#renderer/model/repositories/moveScope.ts'
import { desktopFolder } from '#test/drivers/desktopFolder.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { folderMemory, openedFolder } from '#test/drivers/openedFolder.ts'
import { pageLocks } from '#test/drivers/pageLocks.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'
import { gitFolder, onlyOwnSettings } from '#test/drivers/temporaryGitFolder.ts'

import { DesktopFolderGit } from '../git/desktopFolderGit.ts'
import { IpcDirectoryHandle } from '../handles/hostDirectoryHandle.ts'
import { inBudget } from './budgetedTexts.ts'
import { movesOf, snapshotMessage, trailersOf } from './commitMessages.ts'

/**
 * The file handles and git work on the same root, so `run` sees what the repositories write, and
 * they see what is done to the disk directly.
 */
async function folderUnderGit(files: Readonly<Record<string, string>> = {}) {
  pageLocks()
  await onlyOwnSettings()
  const root = await temporaryFolder(files)
  const host = await desktopFolder(root)
  const git = new DesktopFolderGit(host.history, root)
  const { repositories } = openedFolder(new IpcDirectoryHandle(host.files, root, 'work'), folderMemory(), git)
  const { run } = gitFolder(root)
  // Stages everything and commits with a bare subject, so the message names no scope and the
  // history has to place it by other means.
  const byHand = (subject: string) => {
    run('add', '-A')
    run('commit', '-q', '-m', subject)
  }
  const { history } = repositories
  const subjects = async (scope: string, record?: { kind: string; id: string }) =>
    (await history.entries({ scopes: [scope], ...(record && { record }) })).entries.map(
      ({ subject }) => subject,
    )
  return { root, run, byHand, subjects, ...repositories }
}

const addElement = (id: string): Command => ({
  type: 'element.create',
  element: { id, kind: 'application', name: id, lifecycle: 'live' },
})
const describeElement = (id: string, description: string): Command => ({
  type: 'element.update',
  id,
  patch: { description },
})

test('the history of a scope follows it through moves and commits made elsewhere', async () => {
  const { root, run, byHand, subjects, scopes, history } = await folderUnderGit()
  const a = await ensureScope(scopes, 'a', { name: 'A' })
  const b = await ensureScope(scopes, 'a/b', { name: 'B' })
  await changeScope(scopes, 'a', () => [addElement('crm')])
  // The first paragraph is folded into one line, `The first`, while the list after the blank line
  // stays as it is. One trailer for each scope closes the message.
  const [first] = await history.record({ scopes: [a, b], subject: ' The \n first \n \n- CRM\n- B\n' })
  expect(run('log', '-1', '--format=%B').split('\n')).toEqual([
    'The first',
    '',
    '- CRM',
    '- B',
    '',
    `Brackwyn-Scope: ${a} a`,
    `Brackwyn-Scope: ${b} a/b`,
  ])
  const then = await scopes.state(a)

  await changeScope(scopes, 'a', () => [addElement('erp')])
  byHand('By hand')
  await changeScope(scopes, 'a/b', () => [addElement('hr')])
  byHand('Below by hand')
  // The move makes its own commit, with no call to `record`.
  await scopes.move(a, 'c')
  await changeScope(scopes, 'c', () => [describeElement('crm', 'Told.')])
  // Renamed on disk behind the repositories' back, together with the description of `crm` that is
  // not recorded yet; the next commit holds both.
  await rename(join(root, 'c'), join(root, 'd'))
  byHand('Moved by hand')
  await changeScope(scopes, 'd/b', () => [addElement('crm')])
  await history.record({})

  // `Below by hand` and the last `Snapshot` touched only the scope below, so they do not show
  // here. In turn `By hand` is not in the history of `b`, but both moves are, because `b` went
  // along.
  expect(await subjects(a)).toEqual(['Moved by hand', 'Moved from a to c', 'By hand', 'The first'])
  expect(await subjects(b)).toEqual([
    'Snapshot',
    'Moved by hand',
    'Moved from a to c',
    'Below by hand',
    'The first',
  ])
  // The move from `a` to `c` left the element as it was, so it is no entry of the record. Nor is
  // the `crm` that was added to `b`, which is another scope's element.
  expect(await subjects(a, { kind: 'element', id: 'crm' })).toEqual(['Moved by hand', 'The first'])
  expect(await subjects(a, { kind: 'element', id: 'erp' })).toEqual(['By hand'])
  expect(await subjects(a, { kind: 'scope', id: '' })).toEqual(['The first'])
  const { entries } = await history.entries({ scopes: [b] })
  // Only the move made through the repositories tells where the scope came from; the commit by
  // hand carries no `Brackwyn-Moved-From` line.
  expect(entries.map(({ moved }) => moved)).toEqual([
    undefined,
    undefined,
    { from: 'a/b', to: 'c/b' },
    undefined,
    undefined,
  ])
  // The scope lies in `d` by now, yet its past state gives the address of that time.
  const past = await history.stateAt(a, first!.id)
  expect([past?.address, past?.model]).toEqual(['a', then?.model])
  // An entry belongs to one scope: its id finds nothing for `b`, though the same commit names
  // both.
  expect(await history.stateAt(b, first!.id)).toBeUndefined()
})

test('a move is one entry with all that names the moved scope, and without what a person keeps beside that', async () => {
  const { root, run, subjects, scopes, index, history } = await folderUnderGit({ 'main.c': 'int main() {}' })
  await ensureScope(scopes, 'a/b', { name: 'B' })
  const x = await ensureScope(scopes, 'x', { name: 'X' })
  const naming = { type: 'scope.describe', patch: { relevantTo: [{ path: 'a/b' }] } }
  // The root and `x` both refer to `a/b`, so moving `a` has to rewrite files in scopes that do not
  // move themselves.
  for (const address of ['', 'x']) await changeScope(scopes, address, () => [naming])
  await history.record({})
  await appendFile(join(root, 'main.c'), ' ')

  await moveScope(scopes, index, 'a', 'new/c')
  // Git prints a blank before the `M` for a change that is not staged, and `trim` removes it. The
  // rewritten references are committed with the move, and the edit of `main.c` is left alone.
  expect(run('status', '--porcelain', '-uall').trim()).toBe('M main.c')
  expect(await subjects(x)).toEqual(['Moved from a to new/c', 'Snapshot'])
  const [entry] = (await history.entries({ scopes: [x] })).entries
  // `a/b` lay below the moved `a`, so the reference became `new/c/b`.
  expect((await history.stateAt(x, entry!.id))?.relevantTo).toEqual([{ path: 'new/c/b' }])
})

test('a page goes on where the one before ended, whatever is recorded meanwhile', async () => {
  pageLocks()
  const { scopes, history } = openedFolder(grantedFolder(await temporaryFolder())).repositories
  const a = await ensureScope(scopes, 'a', { name: 'A' })
  const b = await ensureScope(scopes, 'b', { name: 'B' })
  await history.record({ subject: 'One' })
  await changeScope(scopes, 'a', () => [addElement('x')])
  await history.record({ subject: 'Two' })

  const shown = async (after?: string) => {
    const page = await history.entries({ scopes: [a, b], limit: 2, ...(after !== undefined && { after }) })
    return { ...page, entries: page.entries.map(({ scope, subject }) => [subject, scope]) }
  }
  const { entries, next } = await shown()
  // `One` gave an entry for each scope, so with a limit of 2 the page ends in the middle of a
  // commit.
  expect(entries).toEqual([
    ['Two', a],
    ['One', a],
  ])
  await changeScope(scopes, 'b', () => [addElement('y')])
  await history.record({ subject: 'Three' })
  // `Three` is newer than the place where the first page ended, so it neither appears nor shifts
  // what follows.
  expect(await shown(next)).toEqual({ entries: [['One', b]] })
  // A text that is no place in the history gives an empty page instead of an error.
  expect(await shown('HEAD; rm:0:0')).toEqual({ entries: [] })
})

test("a snapshot takes what lies in the folders of its scopes, and never what is this machine's", async () => {
  const { root, run, subjects, scopes, history } = await folderUnderGit({
    'src/main.c': 'int main() {}',
    'a/notes/plan.txt': 'plan',
    'a/b/notes.txt': 'notes',
    '.brackwyn-architecture/folder.json': '{}',
    '.brackwyn-architecture/local.json': '{}',
    '.brackwyn-architecture/people.json': '{}',
  })
  const a = await ensureScope(scopes, 'a', { name: 'A' })
  await ensureScope(scopes, 'a/b', { name: 'B' })

  const [entry] = await history.record({ scopes: [a] })
  expect(entry?.scope).toBe(a)
  // `a/b` is a scope of its own and `src` lies outside, so neither is taken; the plain text in
  // `a/notes` is.
  expect(run('show', '--format=', '--name-only').split('\n')).toEqual([
    'a/model.json',
    'a/notes/plan.txt',
    'a/scope.json',
  ])
  // With nothing changed since, there is no empty commit and no entry.
  expect(await history.record({ scopes: [a] })).toEqual([])

  await history.record({})
  await appendFile(join(root, 'a/b/notes.txt'), 'more')
  // `-a` commits only files that git already tracks, which `notes.txt` is since the full snapshot
  // before.
  run('commit', '-qam', 'Below')
  expect(await subjects(a)).toEqual(['Snapshot'])
  expect(run('ls-files', '.brackwyn-architecture')).toBe('.brackwyn-architecture/folder.json')
})

test('in the middle of a merge nothing is recorded, and a move waits for the next snapshot', async () => {
  const { root, run, scopes, history } = await folderUnderGit()
  const a = await ensureScope(scopes, 'a', { name: 'A' })
  await history.record({})
  const head = run('rev-parse', 'HEAD')
  // Git takes the presence of this file for a merge that is not concluded.
  await writeFile(join(root, '.git/MERGE_HEAD'), `${head}\n`)
  await expect(history.record({})).rejects.toMatchObject({ key: 'shell.historyMidway' })
  await scopes.move(a, 'b')
  // The move changed the files on disk but made no commit.
  expect(run('rev-parse', 'HEAD')).toBe(head)
  expect(await readFile(join(root, 'b/scope.json'), 'utf8')).toContain(a)

  await rm(join(root, '.git/MERGE_HEAD'))
  expect((await history.record({})).at(-1)).toMatchObject({ scope: a })
})

// Only the last paragraph counts, and not when it is also the first. A single line that is no
// trailer voids it, while a trailer with a third word is skipped by itself. The later of two lines
// for one identity wins, and the root is written as `.` and read back as the empty address.
test.each([
  { message: snapshotMessage('S', [{ id: 'x', address: '' }]), named: { x: '' } },
  { message: 'S\r\n\r\n \r\nBrackwyn-Scope: x a/b\r\nBrackwyn-Scope: x c\r\n', named: { x: 'c' } },
  { message: 'S\n\nBrackwyn-Scope: x a\n\nSigned-off-by: Ada', named: {} },
  { message: 'S\n\nBrackwyn-Scope: x a\nand more', named: {} },
  { message: 'Brackwyn-Scope: x a', named: {} },
  { message: 'S\n\nBrackwyn-Scope: x a b\nBrackwyn-Moved-From: y c', named: {}, moved: { y: 'c' } },
])('$message names $named', ({ message, named, moved = {} }) => {
  expect(Object.fromEntries(trailersOf(message))).toEqual(named)
  expect(Object.fromEntries(movesOf(message))).toEqual(moved)
})

test('texts are read in batches that fit, and one that never fits by itself', () => {
  const sizes = new Map([
    ['a', 20],
    ['b', 12],
    ['c', 1],
    ['d', 40],
    ['e', 1],
  ])
  const batches = inBudget([...sizes.keys()], (id) => sizes.get(id)! * 1024 * 1024)
  // The budget is 32 MiB: 20 and 12 fill it exactly, and 1 more would exceed it. The 40 goes
  // alone, over budget, and the last 1 cannot join it.
  expect(batches).toEqual([['a', 'b'], ['c'], ['d'], ['e']])
})
