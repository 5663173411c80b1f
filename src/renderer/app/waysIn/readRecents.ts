import { hostWay, type BootState, report } from '../start/bootState.ts'

export async function readRecents(page: BootState): Promise<void> {
  try {
    page.recents = (await hostWay(page)?.connect.recent?.()) ?? page.recents
  } catch (cause) {
    report(page, 'warn', 'source', 'the recent places could not be read', cause)
  }
}
