import { preferencesFrom, type StoredPreferences } from '#renderer/shell/preferences/storedPreferences.ts'

import { type BootState, report } from '../start/bootState.ts'

/** Changes the preferences as they are stored at this moment, since another tab may have written them meanwhile. */
export async function writtenPreferences(
  page: BootState,
  change: (stored: StoredPreferences) => StoredPreferences | Promise<StoredPreferences>,
): Promise<void> {
  const { preferences } = page.shell
  try {
    const next = await change(preferencesFrom((await preferences.read()) ?? page.stored))
    page.stored = next
    await preferences.write(next)
  } catch (cause) {
    report(page, 'warn', 'preferences', 'the preferences could not be written', cause)
  }
}
