import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'

import type { FrameGiven } from '../frameParts.ts'

/** Whether the page for an empty organisation stands in place of the frame; "waiting" until that is known. */
export function firstRunUp({ frame, organisation, props, writable }: FrameGiven): 'no' | 'up' | 'waiting' {
  const { offersFirstRun, visiting, provider } = props
  if (!offersFirstRun || visiting || provider.publishesSteps) return 'no'
  const { open, place } = frame.get()
  const isOrganisation = place.scope === ROOT_SCOPE && place.page === 'home'
  if (open || !isOrganisation || place.panel) return 'no'

  const { listed, listFailed, ready, holdsWork, nameOrganisation } = organisation
  if (!nameOrganisation) return 'no'
  if (!listed || !ready) return 'waiting'
  if (listFailed || holdsWork) return 'no'
  return writable(ROOT_SCOPE) ? 'up' : 'no'
}
