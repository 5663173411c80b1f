import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { AddIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { CanvasName } from '#renderer/kit/marks/CanvasName.tsx'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import type { SheetArea } from '#renderer/model/sheets/readSheet.ts'

import { UnitLabel } from '../../answers/UnitLabel.tsx'
import { CoverageMeter } from '../../lenses/CoverageMeter.tsx'
import { rowsOfArea } from '../../lenses/sheetRows.ts'
import { ADD_MARK } from '../../poster/posterMarks.ts'
import { answeredOf, areaLeaves } from '../areaSums.ts'
import { useSheetParts } from '../sheetParts.ts'
import { CapabilityRow } from './CapabilityRow.tsx'
import { RowName } from './RowName.tsx'
import { unfoldedRows } from './unfoldedRows.ts'
import { useNaming } from './useNaming.ts'

/** An area of a sheet with all that it holds, as names. */
export function AreaBlock({ area }: { readonly area: SheetArea }) {
  const { t } = useStrings()
  const parts = useSheetParts()
  const { reading, domains, ownerOf, selection } = parts
  const { addUnder } = useNaming()
  const { element, domain } = area
  const { id, name } = element
  const answered = answeredOf(areaLeaves(area), parts)
  const owner = ownerOf(id)
  const domainGone = domain !== undefined && !domains.known(domain)
  return (
    <section
      className="sheet-area"
      aria-label={name}
      data-elsewhere={owner ? '' : undefined}
      data-selected={selection.selectedId === id || undefined}
    >
      <header>
        <RowName element={element}>
          <CanvasName text={name} />
        </RowName>
        <small title={t('sheet.meter', { answered: answered.answered, total: answered.total })}>
          {answered.answered}/{answered.total}
        </small>
        {addUnder && (
          <span className="sheet-row__add" {...{ [ADD_MARK]: '' }}>
            <IconButton
              size="small"
              label={t('sheet.addCapabilityTo', { name })}
              onClick={() => addUnder(id)}
            >
              <AddIcon size={12} />
            </IconButton>
          </span>
        )}
      </header>
      <CoverageMeter {...answered} />
      <UnitLabel who={reading.who} functionId={id} />
      {owner && <p>{t('standIn.definedIn', { scope: owner.label })}</p>}
      {domainGone && (
        <p>
          <Mark kind="review" /> {t('sheet.domainGone', { name: domains.name(domain) })}
        </p>
      )}
      {unfoldedRows(rowsOfArea(area), selection.folded).map((row) => (
        <CapabilityRow key={row.element.id} row={row} />
      ))}
    </section>
  )
}
