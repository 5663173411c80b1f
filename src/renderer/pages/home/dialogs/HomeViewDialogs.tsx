import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { deleteViewBody } from '#renderer/records/views/deleteViewBody.ts'
import { RenameDiagramDialog } from '#renderer/records/views/RenameDiagramDialog.tsx'

import { useHome } from '../homeContext.ts'

/** Asks before a view of the home goes, and for its new name. */
export function HomeViewDialogs() {
  const { t } = useStrings()
  const { asked, ask, remove, rename } = useHome().views
  if (!asked) return null
  const { kind, path, view } = asked
  const close = () => ask(undefined)
  if (kind === 'rename') {
    return (
      <RenameDiagramDialog target={view} onRename={(_, name) => rename(path, view, name)} onClose={close} />
    )
  }
  return (
    <ConfirmDialog
      open
      title={t('common.deleteDiagramTitle', { name: view.name })}
      body={t(deleteViewBody(view.kind))}
      confirmLabel={t('common.delete')}
      cancelLabel={t('common.cancel')}
      onCancel={close}
      onConfirm={() => remove(path, view)}
    />
  )
}
