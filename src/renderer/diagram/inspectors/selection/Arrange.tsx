import '../inspectors.css'
import { use } from 'react'

import type { AlignAxis, DistributeAxis } from '#renderer/geometry/alignment.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'

import { ArrangeSeatContext } from '../../canvas/arrangeSeat.ts'

const ALIGN: readonly (readonly [AlignAxis, string])[] = [
  ['left', 'canvas.alignLeft'],
  ['centerX', 'canvas.alignCenterX'],
  ['right', 'canvas.alignRight'],
  ['top', 'canvas.alignTop'],
  ['centerY', 'canvas.alignCenterY'],
  ['bottom', 'canvas.alignBottom'],
]

const DISTRIBUTE: readonly (readonly [DistributeAxis, string])[] = [
  ['horizontal', 'canvas.distributeHorizontally'],
  ['vertical', 'canvas.distributeVertically'],
]

interface ArrangeProps {
  /** How many elements are selected. */
  readonly count: number
  readonly onLandscape: boolean
}

/** Lines up the selected cards, through what the canvas lends. */
export function Arrange({ count, onLandscape }: ArrangeProps) {
  const { t } = useStrings()
  const seat = use(ArrangeSeatContext)
  if (!seat.current) return null
  return (
    <PanelSection title={t('inspector.arrange')}>
      <div className="bk-inspector-actions inspector-actions">
        <MenuButton
          size="small"
          label={t('inspector.align')}
          items={ALIGN.map(([axis, key]) => ({ label: t(key), onSelect: () => seat.current?.align(axis) }))}
        />
        {count > 2 && (
          <MenuButton
            size="small"
            label={t('inspector.distribute')}
            items={DISTRIBUTE.map(([axis, key]) => ({
              label: t(key),
              onSelect: () => seat.current?.distribute(axis),
            }))}
          />
        )}
        {onLandscape && (
          <Button size="small" onClick={() => seat.current?.group()}>
            {t('inspector.group')}
          </Button>
        )}
      </div>
    </PanelSection>
  )
}
