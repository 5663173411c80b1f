import { basename, join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'

import type { GrantedFolder } from '#bridge/channels/files.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { scopeNameIn } from '#shared/files/scopeNameIn.ts'

import { log } from '../log/hostLog.ts'
import { grant } from './grantedFolders.ts'
import { inTurn } from './inTurn.ts'
import { readJson } from './json.ts'
import { readWhole } from './readFiles.ts'
import { writeWhole } from './writeWhole.ts'

const RECENTS_FILE = 'recent-folders.json'
const RECENTS_KEPT = 8
const ANSWERS_MS = 1500
/** Each disk that does not answer keeps one of the few threads on which this process reads files. */
const SILENT_AT_MOST = 2

/** The folders a person worked in last, kept across runs. */
export class RecentFolders {
  readonly #file: string
  readonly #changed: () => void
  readonly #look: typeof granted
  #recents: readonly GrantedFolder[] = []

  constructor(userData: string, changed: () => void, look = granted) {
    this.#file = join(userData, RECENTS_FILE)
    this.#changed = changed
    this.#look = look
  }

  /** The most recent first. */
  get list(): readonly GrantedFolder[] {
    return this.#recents
  }

  /**
   * Grants the folders of earlier runs that are still there. One on a disk that does not answer keeps its place, and
   * is granted once it does: no window opens before this is over.
   */
  async load(): Promise<void> {
    const rows = await readJson(this.#file)
    const kept: GrantedFolder[] = []
    const later: string[] = []
    let silent = 0
    for (const row of Array.isArray(rows) ? rows : []) {
      const { root, name } = recordOf(row)
      if (typeof root !== 'string') continue
      const known = { root, name: typeof name === 'string' ? name : basename(root) }
      if (silent === SILENT_AT_MOST) {
        kept.push(known)
        later.push(root)
        continue
      }
      const folder = await this.#answer(root)
      if (folder === 'silent') silent += 1
      if (folder !== undefined) kept.push(folder === 'silent' ? known : folder)
    }
    this.#recents = kept
    this.#changed()
    void this.#grantLater(later)
  }

  /** Lets pages work in a folder and puts it first; nothing where there is no such folder. */
  async grantDirectory(path: string, { remember = true } = {}): Promise<GrantedFolder | undefined> {
    const folder = await granted(path)
    if (folder && remember) await this.#remember(folder)
    return folder
  }

  /** One after another, so that only one more disk can keep a thread. */
  async #grantLater(paths: readonly string[]) {
    for (const path of paths) await this.#look(path)
  }

  #answer(path: string): Promise<GrantedFolder | undefined | 'silent'> {
    return Promise.race([this.#look(path), pause(ANSWERS_MS, 'silent' as const, { ref: false })])
  }

  #remember(folder: GrantedFolder): Promise<void> {
    const others = this.#recents.filter(({ root }) => root !== folder.root)
    this.#recents = [folder, ...others].slice(0, RECENTS_KEPT)
    this.#changed()

    const write = () => writeWhole(this.#file, `${JSON.stringify(this.#recents, undefined, 2)}\n`)
    return inTurn(this.#file, write).catch((cause: unknown) =>
      log('files', `could not write ${RECENTS_FILE}: ${String(cause)}`),
    )
  }
}

async function granted(path: string): Promise<GrantedFolder | undefined> {
  const root = await grant(path)
  if (root === undefined) return undefined
  const header = await readWhole(join(root, 'scope.json')).catch(() => undefined)
  const text = header && Buffer.from(header.bytes).toString()
  return { root, name: scopeNameIn(text) ?? basename(root) }
}
