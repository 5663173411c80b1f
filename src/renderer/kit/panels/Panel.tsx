/*
 * Lays out a side column: a head, optional tabs, a scroll region for the children, and a foot.
 * Props of its own go before what the surrounding dock offers for folding, width and guide mark.
 * One draft surface is shared by the draft area and the tab change, so that changing tabs asks
 * about the words typed here. Folding only hides the content and leaves an unfold button in view.
 */
import './panel.css'
import type { CSSProperties, ReactNode } from 'react'

import { IconButton } from '../buttons/IconButton.tsx'
import { DraftArea, useDraftSurface } from '../drafts/DraftArea.tsx'
import { leaveWithDrafts } from '../drafts/leaveWithDrafts.ts'
import { guideMarks } from '../guide/guideMarks.ts'
import { BackIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { type TabItem, Tabs } from '../tabs/Tabs.tsx'
import { usePanelDock } from './panelDock.ts'
import { PanelFoot, type PanelFootProps } from './PanelFoot.tsx'
import { PanelHead, type PanelHeadProps } from './PanelHead.tsx'
import { useFoldPress } from './useFoldPress.ts'

export interface PanelProps extends PanelHeadProps, PanelFootProps {
  /**
   * Takes effect only when onCollapse is given here or by the dock.
   */
  collapsed?: boolean | undefined
  onCollapse?: ((collapsed: boolean) => void) | undefined
  /**
   * Tabs are drawn only when the list has entries and both tab and onTab are given.
   */
  tabs?: readonly TabItem[] | undefined
  tab?: string | undefined
  onTab?: ((tab: string) => void) | undefined
  wide?: boolean | undefined
  /** In pixels. */
  width?: number | undefined
  dataGuide?: string | undefined
  children?: ReactNode
}

/** The column at the side that shows one thing. What would lose words typed in it asks first. */
export function Panel({
  collapsed = false,
  onCollapse,
  tabs = [],
  tab,
  onTab,
  wide = false,
  width,
  dataGuide,
  help,
  undo,
  helpLink,
  children,
  ...head
}: PanelProps) {
  const { t } = useStrings()
  const dock = usePanelDock()
  // Made here and handed on by name, because the tab change is wired up in this component, which
  // stands outside the DraftArea that it draws.
  const surface = useDraftSurface()
  const collapse = onCollapse ?? dock.onCollapse
  // Without a handler nobody could unfold the panel again, so it is then shown whole.
  const folded = collapsed && collapse !== undefined
  const { panel, fold } = useFoldPress(folded, collapse)
  // A width of 200 in a dock of 300 gives 200px. A width of 0 also goes before the dock's, but
  // then sets no style, as 0 counts as false below.
  const pixels = width ?? dock.width

  return (
    <aside
      ref={panel}
      aria-label={head.name}
      className="kit-panel"
      style={pixels ? ({ '--kit-panel-w': `${pixels}px` } as CSSProperties) : undefined}
      data-wide={wide || undefined}
      data-folded={folded || undefined}
      data-guide={dataGuide ?? dock.dataGuide}
      {...(!folded && guideMarks.panel)}
    >
      {folded && (
        <IconButton
          size="small"
          label={t('kit.panel.expand')}
          aria-expanded={false}
          data-fold=""
          onClick={fold}
        >
          <BackIcon />
        </IconButton>
      )}
      {/* Folded it is out of sight but still there, with the words typed in it. */}
      <div className="kit-panel__whole" hidden={folded}>
        <DraftArea surface={surface}>
          <PanelHead {...head} onFold={collapse && fold} />
          {tabs.length > 0 && tab !== undefined && onTab && (
            <div className="kit-panel__tabs">
              <Tabs
                label={head.name}
                items={tabs}
                value={tab}
                onChange={(next) => leaveWithDrafts(() => onTab(next), { surface })}
              />
            </div>
          )}
          <div role="region" aria-label={head.name} tabIndex={0} className="kit-panel__body">
            {children}
          </div>
        </DraftArea>
        <PanelFoot help={help} undo={undo} helpLink={helpLink} />
      </div>
    </aside>
  )
}
