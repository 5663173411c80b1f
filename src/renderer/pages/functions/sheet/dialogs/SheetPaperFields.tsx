import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { DiagramDefinition } from '#renderer/model/kinds/diagram.ts'
import { DEFAULT_PAPER } from '#renderer/model/sheets/paperSizes.ts'

import { useSheetParts } from '../sheetParts.ts'
import { PAPER_CHOICES } from './SheetExportDialog.tsx'

const COLUMNS = ['2', '3', '4', '5', '6', '8', '10', '12']

/** The paper and the columns that the sheet keeps for its pictures and prints. */
export function SheetPaperFields() {
  const { t } = useStrings()
  const { actions, sheet } = useSheetParts()
  const papers = [
    ...PAPER_CHOICES,
    { value: 'fit', label: t('sheet.paperFit') },
    { value: 'wide', label: t('sheet.paperWide') },
  ]
  const { paper = DEFAULT_PAPER, columns } = sheet
  const kept = columns === undefined ? '' : String(columns)
  return (
    <>
      <SelectField
        label={t('sheet.settingsPaper')}
        value={papers.some(({ value }) => value === paper) ? paper : DEFAULT_PAPER}
        options={papers}
        onChange={(next) =>
          actions.updateSheet({
            paper: next === DEFAULT_PAPER ? undefined : (next as DiagramDefinition['paper']),
          })
        }
      />
      <SelectField
        label={t('sheet.settingsColumns')}
        value={kept}
        options={[
          { value: '', label: t('sheet.columnsFit') },
          ...[...new Set([...COLUMNS, ...(kept ? [kept] : [])])].map((value) => ({ value, label: value })),
        ]}
        onChange={(next) => actions.updateSheet({ columns: next === '' ? undefined : Number(next) })}
      />
    </>
  )
}
