import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { lazyPart } from '#renderer/kit/lazy/lazyPart.tsx'
import { arrivingDialog } from '#renderer/kit/pages/Arriving.tsx'
import { type BoardSettings, settingsOf } from '#renderer/model/boards/boardSettings.ts'
import type { StoredDiagram } from '#renderer/model/boards/diagram.ts'
import type { StoredModel } from '#renderer/model/lists/workingModel.ts'

import type { BoardTitleFields, ExportDialogProps } from './ExportDialog.tsx'
import type { BoardPictures } from './useBoardPictures.ts'

const ExportDialog = lazyPart<ExportDialogProps>(
  () => import('./ExportDialog.tsx').then((part) => part.ExportDialog),
  { fallback: arrivingDialog },
)

interface BoardPictureDialogProps {
  readonly pictures: BoardPictures
  /** As it is stored. */
  readonly view: StoredDiagram
  readonly model: StoredModel
  /** Of a board that does not name its own. */
  readonly client: string | undefined
  /** Absent where the settings of the board cannot be changed. */
  readonly onSettingsChange?: ((id: string, settings: BoardSettings) => void) | undefined
}

export function BoardPictureDialog(props: BoardPictureDialogProps) {
  const { t } = useStrings()
  const { pictures, view, model } = props
  const { exportOptions, exportSize } = pictures
  if (!exportOptions || !exportSize) return null

  const isInside = view.kind === 'container'
  const application = model.elements.find(({ id }) => id === view.applicationElementId)
  return (
    <ExportDialog
      open
      name={isInside ? t('c4.containerTitle', { name: application?.name || view.name }) : view.name}
      offersLineList={isInside}
      options={exportOptions}
      onChange={pictures.setExportOptions}
      preview={pictures.exportPreview}
      previewBusy={pictures.previewBusy}
      size={exportSize}
      exporting={pictures.exporting}
      outOfSight={pictures.outOfSight}
      onExport={pictures.confirmExport}
      onClose={pictures.closeExport}
      titleFields={titleFieldsOf(props)}
    />
  )
}

function titleFieldsOf({
  view,
  model,
  client,
  onSettingsChange,
}: BoardPictureDialogProps): BoardTitleFields | undefined {
  if (!onSettingsChange) return undefined
  return {
    client: view.client ?? '',
    clientFrom: client || model.name,
    author: view.author ?? '',
    date: view.documentDate ?? '',
    onChange(patch) {
      const said = Object.entries({ ...settingsOf(view), ...patch }).filter(([, value]) => value !== '')
      onSettingsChange(view.id, { name: view.name, ...Object.fromEntries(said) })
    },
  }
}
