import { readFile } from 'node:fs/promises'
import { basename, join } from 'node:path'

import type { GrantedFolder } from '#bridge/channels/files.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { scopeNameIn } from '#shared/files/scopeNameIn.ts'

import { log } from '../log/hostLog.ts'
import { grant } from './grantedFolders.ts'
import { inTurn } from './inTurn.ts'
import { readJson } from './json.ts'
import { writeWhole } from './writeWhole.ts'

const RECENTS_FILE = 'recent-folders.json'
const RECENTS_KEPT = 8

/** The folders a person worked in last, kept across runs. */
export class RecentFolders {
  readonly #file: string
  readonly #changed: () => void
  #recents: readonly GrantedFolder[] = []

  constructor(userData: string, changed: () => void) {
    this.#file = join(userData, RECENTS_FILE)
    this.#changed = changed
  }

  /** The most recent first. */
  get list(): readonly GrantedFolder[] {
    return this.#recents
  }

  /** Grants the folders of earlier runs that are still there. */
  async load(): Promise<void> {
    const rows = await readJson(this.#file)
    const paths = Array.isArray(rows) ? rows.map((row) => recordOf(row).root) : []
    const folders = await Promise.all(paths.filter((path) => typeof path === 'string').map(granted))
    this.#recents = folders.flatMap((folder) => folder ?? [])
    this.#changed()
  }

  /** Lets pages work in a folder and puts it first; nothing where there is no such folder. */
  async grantDirectory(path: string, { remember = true } = {}): Promise<GrantedFolder | undefined> {
    const folder = await granted(path)
    if (folder && remember) await this.#remember(folder)
    return folder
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
  const header = await readFile(join(root, 'scope.json'), 'utf8').catch(() => undefined)
  return { root, name: scopeNameIn(header) ?? basename(root) }
}
