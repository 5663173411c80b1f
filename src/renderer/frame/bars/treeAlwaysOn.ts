import type { Screen } from '#renderer/shell/places/screenOf.ts'

import type { FrameParts } from '../frameParts.ts'
import { isPhoneWide } from '../layout/useWindowWidth.ts'
import { tallyKindOf } from '../tree/tallyKinds.ts'

/** Whether the tree shows without being pinned: where a person chooses a scope, or compares what scopes hold. */
export function treeAlwaysOn(
  { agent, services }: Pick<FrameParts, 'agent' | 'services'>,
  screen: Screen = agent.screenNow(),
): boolean {
  if (isPhoneWide(services.prefs.textSize)) return false
  const { page, open } = screen
  return page ? tallyKindOf(page.page) !== undefined : !open || open.noView === true
}

/** The text key that says why. */
export function treeReason({ page, open }: Screen): string {
  if (page && tallyKindOf(page.page)) return 'frame.treeOnPage'
  return !page && open?.noView ? 'frame.treeOnEmpty' : 'frame.treeOnHome'
}
