import './homeDialogs.css'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import type { ServedByAccess } from '#renderer/records/scopeFields/useServedBy.ts'
import { NameViewDialog } from '#renderer/records/views/NameViewDialog.tsx'

import { NewScopeDialog } from './NewScopeDialog.tsx'
import type { HomeDialogs as Dialogs } from './useHomeDialogs.ts'

interface HomeDialogsProps {
  readonly dialogs: Dialogs
  readonly tree: ScopeSummary
  readonly unitTypes: readonly Pick<UnitType, 'id' | 'name'>[]
  readonly servedBy: Pick<ServedByAccess, 'choicesForNew' | 'link'>
  /** The source's own words for what goes with a scope. */
  readonly removeKey?: string | undefined
}

export function HomeDialogs({
  dialogs,
  tree,
  unitTypes,
  servedBy,
  removeKey = 'picker.deleteBody',
}: HomeDialogsProps) {
  const { t } = useStrings()
  const { dialog, setDialog, close } = dialogs
  switch (dialog.kind) {
    case 'newScope':
      return (
        <NewScopeDialog
          scope={dialog.scope}
          tree={tree}
          unitTypes={unitTypes}
          units={servedBy.choicesForNew()}
          onChange={(scope) => setDialog({ kind: 'newScope', scope })}
          onCancel={close}
          onCreate={() => dialogs.create(dialog.scope, servedBy.link)}
        />
      )
    case 'newView':
      return (
        <NameViewDialog
          view={dialog.view}
          name={dialog.name}
          onNameChange={(name) => setDialog({ ...dialog, name })}
          onCancel={close}
          onCreate={() => dialogs.createView(dialog.path, dialog.name, dialog.view)}
        />
      )
    case 'delete': {
      const { name } = dialog.target
      return (
        <ConfirmDialog
          open
          title={t('picker.deleteTitle', { name })}
          body={t(removeKey, { name })}
          confirmLabel={t('common.delete')}
          cancelLabel={t('common.cancel')}
          onCancel={close}
          onConfirm={() => dialogs.remove(dialog.target)}
        />
      )
    }
    case 'none':
      return null
  }
}
