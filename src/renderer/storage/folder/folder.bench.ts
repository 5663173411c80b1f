/*
 * Times three tasks on a generated folder, each through this program's own code and in a plain way
 * to compare with. organisation writes the scopes to a temporary folder and feeds the same
 * contents to git, history answers by calling the git functions directly, and the rows come back
 * in one Measures. The opening row builds everything anew, while the edit and the history rows
 * share one opened repository; close deletes the folder.
 */
import { execFileSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'

import { commitLog } from '#main/git/commitLog.ts'
import { headOf } from '#main/git/commits.ts'
import { blobsAt, readAt, sizesOf, textsOf, treeAt } from '#main/git/readAt.ts'
import { allTags } from '#main/git/tags.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import type { Measures } from '#test/drivers/measure.ts'

import { scopeFiles } from '../folderFormat/scopeFiles.ts'
import { DesktopFolderGit } from './git/desktopFolderGit.ts'
import type { HostHistory } from './git/folderGit.ts'
import { folderRepositories } from './opening/folderRepositories.ts'
import { FolderScopes } from './scopes/folderScopes.ts'

const SCOPES = 200
const ELEMENTS = 25
const COMMITS = 2000

const elements = Array.from({ length: ELEMENTS }, (_, at): Element => ({
  id: `application-${at}`,
  kind: 'application',
  name: `Application ${at}`,
  lifecycle: 'live',
  vendor: 'Acme',
}))

/** The folder of an organisation, of which every commit changes one scope. */
function organisation(): string {
  const root = mkdtempSync(join(tmpdir(), 'workbench-'))
  // The text is input for git fast-import: a commit line, its message, then the files it sets.
  const committed = [`commit refs/heads/main\ncommitter Ada <ada@example.org> 1 +0000\n${said('First')}`]
  for (let scope = 0; scope < SCOPES; scope += 1) {
    const bare = bareScope(`scope-${scope}`, `Scope ${scope}`)
    const model = { ...bare.model, elements }
    const carried = { id: `id-${scope}` }
    // Files go to the disk and into the stream with equal contents, so the folder matches the
    // first commit.
    for (const { path, text = '' } of scopeFiles({ ...bare, model, carried })) {
      const file = `scope-${scope}/${path}`
      mkdirSync(dirname(join(root, file)), { recursive: true })
      writeFileSync(join(root, file), text)
      committed.push(`M 100644 inline ${file}\n${said(text)}`)
    }
  }
  for (let at = 1; at < COMMITS; at += 1) {
    // Spreads the changes evenly: scope-7 is touched by 7, 207 and so on up to 1807, ten commits
    // after the one that created it.
    const scope = at % SCOPES
    const message = `Change ${at}\n\nBrackwyn-Scope: id-${scope} scope-${scope}\n`
    // No parent is named, as fast-import takes the tip of the branch; the time grows by a second
    // per commit.
    committed.push(
      `commit refs/heads/main\ncommitter Ada <ada@example.org> ${at + 1} +0000\n${said(message)}`,
      `M 100644 inline scope-${scope}/notes.txt\n${said(String(at))}`,
    )
  }
  const git = (args: readonly string[], input = '') =>
    execFileSync('git', args, { cwd: root, input, stdio: ['pipe', 'ignore', 'ignore'] })
  git(['init', '-q', '-b', 'main'])
  git(['fast-import', '--quiet'], committed.join(''))
  // fast-import fills neither the index nor the working files; the reset sets the index to HEAD
  // and leaves the files alone.
  git(['reset', '-q'])
  return root
}

/**
 * The length is in bytes, not characters, since git reads just so many: First gives data 5.
 */
const said = (text: string) => `data ${Buffer.byteLength(text)}\n${text}\n`

/** What the host answers a page, without the way there. */
const history = {
  blobsAt,
  head: headOf,
  log: commitLog,
  readAt,
  sizes: sizesOf,
  tags: allTags,
  texts: textsOf,
  treeAt,
} as unknown as HostHistory

export default (): Measures => {
  const root = organisation()
  const open = () => {
    const tree = new FolderScopes(grantedFolder(root), { report: () => {} })
    return folderRepositories(tree, new DesktopFolderGit(history, root))
  }
  // Listed once during the setup, so the plain reading is not charged for the search.
  const files = readdirSync(root, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile() && entry.name.endsWith('.json'))
    .map((entry) => join(entry.parentPath, entry.name))
  const readPlainly = async (file: string) => JSON.parse(await readFile(file, 'utf8')) as object
  const opened = open()
  const edited = join(root, 'scope-7/model.json')
  let edits = 0
  return {
    rows: [
      {
        what: `open a folder of ${SCOPES} scopes and read its index`,
        async ours() {
          const { scopes, index } = open()
          await scopes.tree()
          await index.read()
        },
        plain: () => Promise.all(files.map(readPlainly)),
      },
      {
        what: 'land one edit in it',
        async ours() {
          // The counter gives a new name on each run, so the edit does not repeat the one before.
          const patch = { name: `Renamed ${(edits += 1)}` }
          const step = stepOf({ type: 'element.update', id: 'application-1', patch })
          landed(await opened.scopes.apply([{ scope: 'id-7', steps: [step] }]))
        },
        // Writes back the same data that it read.
        plain: async () => writeFile(edited, JSON.stringify(await readPlainly(edited), undefined, 2)),
      },
      {
        what: `the history of one scope over ${COMMITS} commits`,
        ours: () => opened.history.entries({ scopes: ['id-7'] }),
        plain: () => execFileSync('git', ['log', '-50', '--raw', '--', 'scope-7'], { cwd: root }),
      },
    ],
    close: () => rmSync(root, { recursive: true, force: true }),
  }
}
