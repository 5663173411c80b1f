import type { Landing } from '#renderer/shell/places/landing.ts'
import { recoverHeld } from '#renderer/storage/heldSteps/recoverHeld.ts'

import { type BootState, report } from './bootState.ts'

/** Puts back what earlier pages of the open source did not get to write; answers what the person is told of it. */
export async function recoveredPart(page: BootState): Promise<Pick<Landing, 'notice'>> {
  const { repositories, heldSteps } = page.shell
  try {
    const { put, dropped } = await recoverHeld(repositories.scopes, heldSteps, (message, cause) =>
      report(page, 'warn', 'source', message, cause),
    )
    if (dropped > 0) return { notice: 'shell.pendingPartly' }
    return put > 0 ? { notice: 'shell.pendingRecovered' } : {}
  } catch (cause) {
    report(page, 'warn', 'source', 'held changes could not be read back', cause)
    return {}
  }
}
