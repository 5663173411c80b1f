/*
 * Reads and writes the small settings files that lie in the settings folder. Reading treats a file
 * that cannot be opened as missing and leaves the rest to the parsers, whereas writing lets its
 * errors reach the caller, who would otherwise take a lost change for a saved one. Only the
 * settings of this machine are written here.
 */
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import {
  type LocalSettings,
  type LocalSettingsPatch,
  localSettingsText,
  readLocalSettings,
} from '#shared/files/localSettings.ts'
import { FOLDER_SETTINGS_FILE, LOCAL_SETTINGS_FILE, SETTINGS_FOLDER } from '#shared/files/settingsFolder.ts'

import { type FolderSettings, readFolderSettings } from '../../folderFormat/folderSettings.ts'
import { jsonIn } from '../../folderFormat/jsonIn.ts'
import { type DirectoryHandleLike, freshly } from '../handles/directoryHandle.ts'
import { folderAt, textAt, writeAt } from '../handles/folderFiles.ts'
import { setAside } from '../scopes/stagedLanding.ts'

/** What a folder says of itself and of this machine, beside its scopes. */
export class FileSystemFolderSettings {
  readonly #root: DirectoryHandleLike

  constructor(root: DirectoryHandleLike) {
    this.#root = root
  }

  async readFolder(): Promise<FolderSettings> {
    return readFolderSettings(await this.#text(FOLDER_SETTINGS_FILE))
  }

  async readLocal(): Promise<LocalSettings> {
    return readLocalSettings(await this.#text(LOCAL_SETTINGS_FILE))
  }

  async writeLocal(patch: LocalSettingsPatch): Promise<void> {
    const path = `${SETTINGS_FOLDER}/${LOCAL_SETTINGS_FILE}`
    const text = await textAt(freshly(this.#root), path)
    // Text that is not a JSON object, such as `{"git": `, would be lost in the write below. It is
    // put aside first, and if that fails the error prevents the write. A missing file has nothing
    // to keep.
    if (text !== undefined && !isPlainRecord(jsonIn(text))) {
      const folder = await folderAt(this.#root, SETTINGS_FOLDER)
      if (folder) await setAside(folder, LOCAL_SETTINGS_FILE, text)
    }
    await writeAt(this.#root, path, localSettingsText(text, patch))
  }

  /** Settings that do not read are as good as none. */
  #text(name: string): Promise<string | undefined> {
    return textAt(this.#root, `${SETTINGS_FOLDER}/${name}`).catch(() => undefined)
  }
}
