import type { SettingsRequests, UpdateSettings, UpdateSettingsPatch } from '#bridge/channels/settings.ts'

/** How this installation looks for new versions, wherever the work is kept. */
export class DesktopUpdateSettings {
  readonly id = 'desktop'
  readonly #settings: Pick<SettingsRequests, 'readUpdates' | 'writeUpdates'>

  constructor(settings: Pick<SettingsRequests, 'readUpdates' | 'writeUpdates'>) {
    this.#settings = settings
  }

  /** Nothing while there is nowhere to look. */
  read(): Promise<UpdateSettings | undefined> {
    return this.#settings.readUpdates()
  }

  write(patch: UpdateSettingsPatch): Promise<UpdateSettings> {
    return this.#settings.writeUpdates(patch)
  }
}
