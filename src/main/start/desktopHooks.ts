import type { Secrets } from '#desktop/secrets.ts'

import type { Log } from '../log/hostLog.ts'
import type { onPageRequest } from '../requests/onPageRequest.ts'
import type { NamedOrigin } from '../schemes/pageOrigin.ts'

export interface HookOffer {
  readonly onPageRequest: typeof onPageRequest
  readonly secrets: Secrets
}

/** A part that lets pages reach a server elsewhere. */
export interface DesktopHook {
  readonly id: string
  /** What the pages' content policy has to admit for it, at this moment. */
  origins(): readonly NamedOrigin[]
  registerChannels(offer: HookOffer): void
}

/** A hook that fails stops neither the others nor the start. */
export function runDesktopHooks(hooks: readonly DesktopHook[], offer: HookOffer, log: Log): void {
  for (const hook of hooks) {
    try {
      hook.registerChannels(offer)
      log('main', `hook ${hook.id} registered`)
    } catch (error) {
      log('main', `hook ${hook.id} could not register: ${String(error)}`)
    }
  }
}

export function hookOrigins(hooks: readonly DesktopHook[]): readonly NamedOrigin[] {
  return hooks.flatMap((hook) => {
    try {
      return hook.origins()
    } catch {
      return []
    }
  })
}
