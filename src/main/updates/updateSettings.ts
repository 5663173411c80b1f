/*
 * Keeps the update settings as a promise in memory and as a JSON file. The file is read at the
 * first need; after that the memory leads, and each change is saved behind it.
 */
import { join } from 'node:path'

import type { UpdateSettings } from '#bridge/channels/settings.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import { inTurn } from '../files/inTurn.ts'
import { readJson } from '../files/json.ts'
import { writeWhole } from '../files/writeWhole.ts'
import { updateLog } from './updateLog.ts'

const UPDATE_SETTINGS_FILE = 'update-settings.json'

/** Whatever a file says, the settings that follow from it. */
function readUpdateSettings(value: unknown): UpdateSettings {
  // Only an explicit false turns checks off, an unknown channel such as "gamma" becomes "stable",
  // and an empty skipped version is left out.
  const { checkAutomatically, channel, skippedVersion } = recordOf(value)
  return {
    checkAutomatically: checkAutomatically !== false,
    channel: channel === 'beta' ? 'beta' : 'stable',
    ...(typeof skippedVersion === 'string' && skippedVersion !== '' && { skippedVersion }),
  }
}

/** The person's choices about updates, kept across runs as far as the disk allows. */
export class KeptUpdateSettings {
  readonly #file: string
  #settings: Promise<UpdateSettings> | undefined

  constructor(userData: string) {
    this.#file = join(userData, UPDATE_SETTINGS_FILE)
  }

  read(): Promise<UpdateSettings> {
    this.#settings ??= readJson(this.#file).then(readUpdateSettings)
    return this.#settings
  }

  change(patch: Partial<UpdateSettings>): Promise<UpdateSettings> {
    const settings = this.read().then((present) => ({ ...present, ...patch }))
    // Replaced before anything is awaited, so a second change builds on this one and loses none of
    // it.
    this.#settings = settings
    // Writes to the file take turns. A failed one is logged, and the change still holds for this
    // run.
    return inTurn(this.#file, async () =>
      writeWhole(this.#file, `${JSON.stringify(await settings, undefined, 2)}\n`),
    )
      .catch((cause: unknown) => updateLog(`could not save settings: ${String(cause)}`))
      .then(() => settings)
  }
}
