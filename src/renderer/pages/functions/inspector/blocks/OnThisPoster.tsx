import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { WhyNote } from '#renderer/kit/recordPage/WhyNote.tsx'

import { type OnPoster, useInspected } from '../inspected.ts'

/** What the poster shows of a function, and where its tile stands. */
export function OnThisPoster() {
  const { t } = useStrings()
  const { onPoster } = useInspected()
  if (!onPoster?.onLabel) return null
  const { labelled, onLabel, cell, onCell } = onPoster
  return (
    <PanelSection title={t('sheet.poster.onThis')}>
      <Switch label={t('sheet.poster.showLabel')} checked={labelled} onChange={onLabel} />
      <WhyNote>{t('sheet.poster.showLabelSay')}</WhyNote>
      {onCell && <Cell cell={cell} onCell={onCell} />}
    </PanelSection>
  )
}

interface CellProps extends Pick<OnPoster, 'cell'> {
  readonly onCell: NonNullable<OnPoster['onCell']>
}

function Cell({ cell, onCell }: CellProps) {
  const { t } = useStrings()
  return (
    <>
      {cell ? (
        <PropertyRows>
          <PropertyRow
            label={t('sheet.poster.cellColumn')}
            value={String(cell.col + 1)}
            edit="text"
            onCommit={(typed) => onCell({ ...cell, col: cellAt(typed) })}
          />
          <PropertyRow
            label={t('sheet.poster.cellRow')}
            value={String(cell.row + 1)}
            edit="text"
            onCommit={(typed) => onCell({ ...cell, row: cellAt(typed) })}
          />
        </PropertyRows>
      ) : (
        <>{t('sheet.poster.automatic')} · </>
      )}
      <PanelLink onPress={() => onCell(cell ? undefined : { col: 0, row: 0 })}>
        {t(cell ? 'sheet.poster.flow' : 'sheet.poster.flows')}
      </PanelLink>
    </>
  )
}

/** People count columns and rows from 1. What is no number is the first. */
function cellAt(typed: string): number {
  const count = Math.round(Number(typed))
  return Number.isFinite(count) ? Math.max(1, count) - 1 : 0
}
