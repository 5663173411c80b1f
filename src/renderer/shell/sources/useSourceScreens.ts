/*
 * Builds the props for the parts that sources draw, from the shell, the frame's store and the
 * app's shared parts. One hook answers per kind, because a provider's part may be drawn while
 * another source is open; the other serves the open source alone.
 */
import { reasonIn } from '#shared/words/reasonOf.ts'

import { choose, useFrameStore } from '../frame/usePlace.ts'
import { useParts } from '../parts/useParts.ts'
import type { SlotProps, SourceScreenProps } from './sourceScreens.ts'
import { useShell } from './useShell.ts'

/** Answers what a part is given that a kind of source draws anywhere in the window. */
export function useSourceScreens(): (kind: string) => SourceScreenProps {
  const frame = useFrameStore()
  const { own, source } = useShell()
  const { moves, people, props, provider, services, writes } = useParts()
  const { prefs, s, toasts } = services
  return (kind) => {
    // Session, own state and the way back are left out for any other kind, so a part cannot act on
    // a source that is not its own.
    const current = kind === source.provider
    return {
      current,
      ...(current && { session: provider.openScope, own, back: props.back }),
      open: moves.go,
      screen: moves.screenNow(),
      movedBy: frame.get().movedBy ?? 'person',
      notify: toasts.notify,
      preferences: {
        read: prefs.readPreferences,
        write: (change) => void prefs.writePreference(change),
      },
      reread() {
        moves.readAgain()
        writes.treeChanged()
        void people.refresh()
      },
      // Works on the open scope whichever kind asks, and resolves without writing when no scope is
      // open.
      async flush() {
        try {
          await provider.openScope?.flush()
        } catch (cause) {
          // The message is put into the person's words, and the first error is kept as the cause.
          throw new Error(reasonIn(cause, s), { cause })
        }
      },
    }
  }
}

/** What a part is given that the open source draws inside the frame. */
export function useSlotProps(): SlotProps {
  const frame = useFrameStore()
  const { hostControls, own } = useShell()
  const { moves, provider } = useParts()
  return {
    own,
    session: provider.openScope,
    open: moves.go,
    copyText: (text) => hostControls.copyText(text),
    closePanel: () => choose(frame, { panel: undefined }),
  }
}
