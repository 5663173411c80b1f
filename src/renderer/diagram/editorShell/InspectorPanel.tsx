/*
 * Wraps an inspector in the side column and decides who draws the frame with the fold button. An
 * inspector that brings its own frame claims it through the dock context; the column then goes
 * bare and leaves label and button to it. Folding narrows the column to a rail and hides the body,
 * which stays mounted.
 */
import { type ReactNode, useCallback, useMemo, useState } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { BackIcon, ForwardIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelDockProvider } from '#renderer/kit/panels/panelDock.ts'
import { useFoldPress } from '#renderer/kit/panels/useFoldPress.ts'
import { PANEL_LIMITS } from '#renderer/shell/preferences/panelWidths.ts'

interface InspectorPanelProps {
  readonly collapsed: boolean
  readonly onToggleCollapsed: () => void
  readonly width: number
  readonly children: ReactNode
}

const GUIDE = 'board.inspector'

/** Stands around an inspector, and draws a frame where the inspector has none of its own. */
export function InspectorPanel({ collapsed, onToggleCollapsed, width, children }: InspectorPanelProps) {
  const { t } = useStrings()
  // A count, not a flag, so that one inspector can take over from another in either order: 1, 2, 1
  // or 1, 0, 1 both end framed.
  const [framed, setFramed] = useState(0)
  // Returns its own release, which suits an effect's cleanup. The identity must stay the same, or
  // the context value would change with each drawing.
  const claim = useCallback(() => {
    setFramed((count) => count + 1)
    return () => setFramed((count) => count - 1)
  }, [])
  const { panel, fold } = useFoldPress(collapsed, onToggleCollapsed)
  const dock = useMemo(() => ({ width, onCollapse: fold, dataGuide: GUIDE, claim }), [width, fold, claim])
  // Folding hides the inspector's frame along with its button, so the column draws its own again;
  // otherwise nothing would be left to unfold it.
  const hasOwnFrame = framed > 0 && !collapsed

  // Undefined leaves the data attributes out, where false would be written as the word "false" and
  // still match a style that asks for their presence.
  return (
    <aside
      ref={panel}
      className="bk-dock"
      data-collapsed={collapsed || undefined}
      data-bare={hasOwnFrame || undefined}
      style={{ width: collapsed ? PANEL_LIMITS.inspector.rail : width }}
      {...(!hasOwnFrame && { 'aria-label': t('inspector.aside'), 'data-guide': GUIDE })}
    >
      {!hasOwnFrame && (
        <div className="bk-dock__fold">
          <IconButton
            size="small"
            placement="left"
            label={t(collapsed ? 'inspector.expand' : 'inspector.collapse')}
            pressed={collapsed}
            data-fold=""
            onClick={fold}
          >
            {collapsed ? <BackIcon /> : <ForwardIcon />}
          </IconButton>
        </div>
      )}
      {/* What is typed in a folded inspector waits there. */}
      <div className="bk-dock__body" hidden={collapsed}>
        <PanelDockProvider value={dock}>{children}</PanelDockProvider>
      </div>
    </aside>
  )
}
