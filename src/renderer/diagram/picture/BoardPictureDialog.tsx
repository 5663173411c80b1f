import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { lazyPart } from '#renderer/kit/lazy/lazyPart.tsx'
import { ArrivingDialog } from '#renderer/kit/pages/Arriving.tsx'
import { settingsOf } from '#renderer/model/boards/boardSettings.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { BoardTitleFields, ExportDialogProps } from './ExportDialog.tsx'
import type { BoardPictures } from './useBoardPictures.ts'

const ExportDialog = lazyPart<ExportDialogProps>(
  () => import('./ExportDialog.tsx').then((part) => part.ExportDialog),
  { fallback: ArrivingDialog },
)

interface BoardPictureDialogProps {
  readonly pictures: BoardPictures
  /** As it is stored. */
  readonly view: StoredDiagram
  readonly model: StoredModel
  /** Of a board that does not name its own. */
  readonly client: string | undefined
  /** Absent where the board cannot be changed. */
  readonly dispatch?: ((command: Command) => unknown) | undefined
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
  dispatch,
}: BoardPictureDialogProps): BoardTitleFields | undefined {
  if (!dispatch) return undefined
  return {
    client: view.client ?? '',
    clientFrom: client || model.name,
    author: view.author ?? '',
    date: view.documentDate ?? '',
    onChange(patch) {
      const said = Object.entries({ ...settingsOf(view), ...patch }).filter(([, value]) => value !== '')
      const settings = { name: view.name, ...Object.fromEntries(said) }
      dispatch({ type: 'diagram.settings', id: view.id, settings })
    },
  }
}
