import { type ReactNode, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SeamResizer } from '#renderer/kit/panels/SeamResizer.tsx'
import { useTextScale } from '#renderer/kit/zoom/useTextScale.ts'
import type { ChartUnit } from '#renderer/model/organisation/chartReading.ts'
import { TreeList } from '#renderer/records/treeList/TreeList.tsx'
import type { TreeNode } from '#renderer/records/treeList/treeRows.ts'
import { OUTLINE_LIMITS } from '#renderer/shell/preferences/panelWidths.ts'

interface ChartOutlineProps {
  readonly units: readonly ChartUnit[]
  readonly folded: ReadonlySet<string>
  readonly onToggle: (unitId: string) => void
  readonly current: string | undefined
  readonly onPick: (unitId: string) => void
  /** At normal text size. */
  readonly width: { readonly width: number; onWidth(width: number): void }
  readonly find: ReactNode
  readonly foot: ReactNode
}

/** The names of the units beside their chart. */
export function ChartOutline(props: ChartOutlineProps) {
  const { units, folded, onToggle, current, onPick, find, foot } = props
  const { t } = useStrings()
  const nodes = useMemo(() => nodesOf(units, folded), [units, folded])
  return (
    <OutlinePane {...props.width}>
      {find}
      {nodes.length === 0 ? (
        <p className="kit-tree__empty">{t('chart.outlineEmpty')}</p>
      ) : (
        <TreeList
          label={t('chart.outline')}
          className="chart__rows"
          nodes={nodes}
          selected={current}
          follows
          onSelect={onPick}
          isOpen={(id) => !folded.has(id)}
          onTurn={onToggle}
          onCaret={(id, isOpen) => {
            onToggle(id)
            if (isOpen) onPick(id)
          }}
        />
      )}
      {foot}
    </OutlinePane>
  )
}

/** A folded unit says how many units are in it. */
function nodesOf(units: readonly ChartUnit[], folded: ReadonlySet<string>): readonly TreeNode[] {
  return units.map(({ id, name, children }) => ({
    id,
    label: name,
    count: children.length > 0 && folded.has(id) ? children.length : undefined,
    children: nodesOf(children, folded),
  }))
}

function OutlinePane({
  width,
  onWidth,
  children,
}: ChartOutlineProps['width'] & { readonly children: ReactNode }) {
  const { t } = useStrings()
  const scale = useTextScale()
  const { default: normal, min, max } = OUTLINE_LIMITS
  return (
    <>
      <nav
        className="chart__outline"
        style={{ width: width * scale }}
        aria-label={t('chart.outline')}
        data-guide="chart.outline"
      >
        {children}
      </nav>
      <SeamResizer
        orientation="vertical"
        region="before"
        value={width * scale}
        min={Math.round(min * scale)}
        max={Math.round(max * scale)}
        defaultValue={Math.round(normal * scale)}
        onChange={(next) => onWidth(Math.round(next / scale))}
        label={t('chart.resizeOutline')}
      />
    </>
  )
}
