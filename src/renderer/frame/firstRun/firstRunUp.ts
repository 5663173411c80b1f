/*
 * Decides from the props, the place in the frame and the state of the organisation. Refusals that
 * need no reading come first, so "waiting" is answered only where the page could still stand.
 */
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import type { OpenShell } from '#renderer/shell/sources/useShell.ts'

/** Whether the page for an empty organisation stands in place of the frame; "waiting" until that is known. */
export function firstRunUp(
  { publishesSteps }: Pick<OpenShell, 'publishesSteps'>,
  { frame, organisation, props, writable }: ShellParts,
): 'no' | 'up' | 'waiting' {
  const { offersFirstRun, visiting } = props
  if (!offersFirstRun || visiting || publishesSteps) return 'no'
  const { open, place } = frame.get()
  const isOrganisation = place.scope === ROOT_SCOPE && place.page === 'home'
  if (open || !isOrganisation || place.panel) return 'no'

  const { listed, listFailed, ready, holdsWork, nameOrganisation } = organisation
  if (!nameOrganisation) return 'no'
  // Must come before `holdsWork` is read: while unset, it would pass for an empty organisation.
  if (!listed || !ready) return 'waiting'
  if (listFailed || holdsWork) return 'no'
  return writable(ROOT_SCOPE) ? 'up' : 'no'
}
