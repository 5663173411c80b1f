import { type ReactNode, useState } from 'react'

import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PictureDialog } from '#renderer/kit/pictures/PictureDialog.tsx'
import {
  isPaperSize,
  PAPER_SIZES,
  type PaperSize,
  paperHeight,
  paperWidth,
} from '#renderer/model/sheets/paperSizes.ts'

export type PictureLayout = PaperSize | 'screen'

interface SheetExportDialogProps {
  readonly name: string
  readonly initial?: PictureLayout
  readonly hint?: string
  /** Answers once the picture has been handed over. */
  readonly onExport: (layout: PictureLayout) => Promise<void>
  readonly onClose: () => void
  /** Further choices. */
  readonly children?: ReactNode
}

/** Asks for which paper a page of functions is laid out on its picture. */
export function SheetExportDialog({
  name,
  initial = 'A1',
  hint,
  onExport,
  onClose,
  children,
}: SheetExportDialogProps) {
  const { t } = useStrings()
  const [layout, setLayout] = useState<PictureLayout>(initial)
  return (
    <PictureDialog
      name={name}
      about={<p>{hint ?? t('sheet.exportHint')}</p>}
      failed={(message) => t('sheet.exportFailed', { message })}
      onSave={() => onExport(layout)}
      onClose={onClose}
    >
      <SelectField
        label={t('sheet.exportPaper')}
        value={layout}
        options={[{ value: 'screen', label: t('sheet.exportScreen') }, ...PAPER_CHOICES]}
        onChange={(next) => setLayout(isPaperSize(next) ? next : 'screen')}
      />
      {children}
    </PictureDialog>
  )
}

export const PAPER_CHOICES = PAPER_SIZES.map((paper) => ({
  value: paper,
  label: `${paper} · ${paperWidth(paper)} × ${paperHeight(paper)} px`,
}))
