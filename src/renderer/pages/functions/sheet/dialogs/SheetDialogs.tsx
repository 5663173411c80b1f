import { isPaperSize } from '#renderer/model/sheets/paperSizes.ts'

import { PosterIconDialog } from '../../poster/items/PosterIconDialog.tsx'
import { PosterPictureDialog } from '../../poster/items/PosterPictureDialog.tsx'
import { PosterExportDialog } from '../../poster/paper/PosterExportDialog.tsx'
import { useSheetParts } from '../sheetParts.ts'
import { LaneDialog } from './LaneDialog.tsx'
import { type PictureLayout, SheetExportDialog } from './SheetExportDialog.tsx'
import { SheetPaperFields } from './SheetPaperFields.tsx'
import { SheetSettingsDialog } from './SheetSettingsDialog.tsx'

interface SheetDialogsProps {
  readonly onSavePicture: (layout: PictureLayout) => Promise<void>
}

/** The dialog that is open over a sheet. */
export function SheetDialogs({ onSavePicture }: SheetDialogsProps) {
  const { actions, dialog, laidOut, openDialog, records, selection, sheet, writable } = useSheetParts()
  const close = () => openDialog()
  if (dialog === 'settings') return <SheetSettingsDialog onClose={close} />
  if (dialog === 'paper') return <PosterExportDialog onClose={close} />
  if (dialog === 'freePicture') return <PosterPictureDialog onClose={close} />
  if (dialog === 'namesPicture') {
    return (
      <SheetExportDialog
        name={sheet.name}
        initial={isPaperSize(sheet.paper) ? sheet.paper : 'screen'}
        onExport={onSavePicture}
        onClose={close}
      >
        {writable && <SheetPaperFields />}
      </SheetExportDialog>
    )
  }
  if (dialog === 'lane') {
    return (
      laidOut.journey && (
        <LaneDialog
          actors={records.elements.filter(({ kind }) => kind === 'actor')}
          phases={laidOut.journey.phases}
          onCancel={close}
          onConfirm={(lane) => {
            close()
            selection.made(actions.addLane(lane))
          }}
        />
      )
    )
  }
  return dialog && <PosterIconDialog elementId={dialog.iconOf} onClose={close} />
}
