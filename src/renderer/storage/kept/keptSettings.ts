import type {
  Settings,
  SettingsOwner,
  SettingsRepository,
} from '#renderer/model/repositories/repositories.ts'

import { patchSettings } from './patchSettings.ts'
import type { Source } from './source.ts'
import { scopeSettingsKey } from './storedContent.ts'

export class KeptSettings implements SettingsRepository {
  readonly id: string
  readonly #source: Source

  constructor(source: Source) {
    this.id = source.id
    this.#source = source
  }

  read(of: SettingsOwner): Promise<Settings> {
    return this.#source.read(async (tx) => (await tx.get('settings', keyFor(of))) ?? {})
  }

  write(of: SettingsOwner, patch: Settings): Promise<Settings> {
    return this.#source.write(async (tx) => {
      const settings = patchSettings((await tx.get('settings', keyFor(of))) ?? {}, patch)
      tx.put('settings', keyFor(of), settings)
      return settings
    })
  }
}

function keyFor(owner: SettingsOwner): string {
  return owner.of === 'scope' ? scopeSettingsKey(owner.scope) : owner.of
}
