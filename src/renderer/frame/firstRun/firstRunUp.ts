import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'

import type { FrameGiven } from '../frameParts.ts'

/** Whether the page for an empty organisation stands in place of the frame; "waiting" until that is known. */
export function firstRunUp({
  agent,
  frame,
  nav,
  organisation,
  props,
  writable,
}: FrameGiven): 'no' | 'up' | 'waiting' {
  const { offersFirstRun, visiting, provider } = props
  if (!offersFirstRun || visiting || provider.publishesSteps) return 'no'
  if (nav.project || nav.home !== ROOT_SCOPE) return 'no'

  const { preferences, panel } = frame.get()
  if (preferences || panel) return 'no'
  if (agent.orgPageRequest && agent.orgPageRequest.page !== 'home') return 'no'

  const { listed, listFailed, ready, holdsWork, nameOrganisation } = organisation
  if (!nameOrganisation) return 'no'
  if (!listed || !ready) return 'waiting'
  if (listFailed || holdsWork) return 'no'
  return writable(ROOT_SCOPE) ? 'up' : 'no'
}
