/*
 * Draws the bar button that the open source's kind supplies, or nothing where the kind has none.
 * The frame store says whether a scope is open, who moved last and which panel is up, and the
 * button gets all of it as props. Its panel switch writes back to the same store through `choose`.
 */
import { choose, useFrame, useFrameStore, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

/** The button that the open source may have in the bar. */
export function SourceBarButton() {
  const frame = useFrameStore()
  const { panel } = usePlace()
  const isScopeOpen = useFrame(frame, 'open') !== undefined
  const movedBy = useFrame(frame, 'movedBy') ?? 'person'
  const { kind, own } = useShell()
  const { moves, provider, services } = useParts()
  const { barButton: BarButton } = kind
  // The hooks all stand above this return, since React needs them called in the same order on each
  // render.
  if (!BarButton) return null

  // Stays undefined for a kind without a panel, so the button is handed a switch only where there
  // is something to open.
  const ownPanel = kind.frame?.Panel && {
    open: panel === 'source',
    set: (wanted: boolean) => choose(frame, { panel: wanted ? 'source' : undefined }),
  }
  return (
    <ShellBoundary where="sourceBarButton" fallback={null}>
      <BarButton
        where={isScopeOpen ? 'workspace' : 'organisation'}
        open={moves.go}
        screen={moves.screenNow()}
        movedBy={movedBy}
        notify={services.toasts.notify}
        session={isScopeOpen ? provider.openScope : undefined}
        own={own}
        panel={ownPanel}
      />
    </ShellBoundary>
  )
}
