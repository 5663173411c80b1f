import type { FrameState } from '#renderer/shell/frame/frameStore.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { pageOver } from '#shared/places/place.ts'

import { tallyKindOf } from './tallyKinds.ts'
import { isPhoneWide } from './useWindowWidth.ts'

type Up = Pick<FrameState, 'open' | 'place'>

/** Whether the tree shows without being pinned: where a person chooses a scope, or compares what scopes hold. */
export function treeAlwaysOn({ frame, services }: Pick<ShellParts, 'frame' | 'services'>): boolean {
  return !isPhoneWide(services.prefs.textSize) && treeReason(frame.get()) !== undefined
}

/** The text key that says why it shows; nothing where it does not. */
export function treeReason({ open, place }: Up): string | undefined {
  const page = pageOver(place)
  if (page) return tallyKindOf(page) && 'frame.treeOnPage'
  if (!open) return 'frame.treeOnHome'
  return place.page === undefined ? 'frame.treeOnEmpty' : undefined
}
