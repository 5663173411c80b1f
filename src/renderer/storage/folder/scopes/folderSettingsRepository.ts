import { scopeFilePath } from '#renderer/model/kinds/scopePaths.ts'
import type {
  Settings,
  SettingsOwner,
  SettingsRepository,
} from '#renderer/model/repositories/repositories.ts'
import { SETTINGS_FOLDER } from '#shared/files/settingsFolder.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { jsonRecordIn } from '../../folderFormat/jsonIn.ts'
import { patchSettings } from '../../kept/patchSettings.ts'
import { freshly } from '../handles/directoryHandle.ts'
import { folderAt, textAt, writeAt } from '../handles/folderFiles.ts'
import type { PersonStore } from '../opening/folderOpening.ts'
import { storeInMemory } from '../opening/localStore.ts'
import type { FolderScopes } from './folderScopes.ts'
import { setAside } from './stagedLanding.ts'

interface SettingsFile {
  /** The settings folder that holds it. */
  readonly folder: string
  readonly name: string
}

/** What is shared lies in files beside the scopes; what a person prefers is never written into the folder. */
export class FolderSettingsRepository implements SettingsRepository {
  readonly id = 'folder'
  readonly #tree: FolderScopes
  readonly #person: PersonStore

  constructor(tree: FolderScopes, person: PersonStore = personInMemory()) {
    this.#tree = tree
    this.#person = person
  }

  async read(owner: SettingsOwner): Promise<Settings> {
    if (owner.of === 'person') return structuredClone(await this.#person.read())
    const file = await this.#fileOf(owner)
    const text = file && (await this.#textOf(file))
    const held = jsonRecordIn(text)
    // Taken for unset, they would let names be forgotten that the organisation wants to keep.
    if (file && text !== undefined && !held) {
      throw new ShellError('folder.unreadSettings', { files: `${file.folder}/${file.name}` })
    }
    return held ?? {}
  }

  write(owner: SettingsOwner, patch: Settings): Promise<Settings> {
    return this.#tree.serial(async () => {
      if (owner.of === 'person') {
        const settings = patchSettings(await this.#person.read(), patch)
        await this.#person.write(settings)
        return structuredClone(settings)
      }

      const file = await this.#fileOf(owner)
      if (!file) throw new ShellError('shell.scopeGone')
      const text = await this.#textOf(file)
      const held = jsonRecordIn(text)
      if (text !== undefined && !held) await this.#keepAside(file, text)
      const settings = patchSettings(held ?? {}, patch)
      await writeAt(this.#tree.root, `${file.folder}/${file.name}`, stableJson(settings))
      return settings
    })
  }

  async #fileOf(owner: Exclude<SettingsOwner, { of: 'person' }>): Promise<SettingsFile | undefined> {
    if (!('scope' in owner)) return { folder: SETTINGS_FOLDER, name: 'organisation.json' }
    const node = await this.#tree.resolve(owner.scope)
    return node && { folder: scopeFilePath(node.address, SETTINGS_FOLDER), name: 'settings.json' }
  }

  #textOf({ folder, name }: SettingsFile): Promise<string | undefined> {
    return textAt(freshly(this.#tree.root), `${folder}/${name}`)
  }

  /** Such as a merge leaves it: what others have set is still in there, for somebody to mend. */
  async #keepAside({ folder, name }: SettingsFile, text: string): Promise<void> {
    const handle = await folderAt(this.#tree.root, folder)
    if (handle) await setAside(handle, name, text)
  }
}

function personInMemory(): PersonStore {
  const { read, write } = storeInMemory<Settings>({})
  return { read: async () => (await read()) ?? {}, write }
}
