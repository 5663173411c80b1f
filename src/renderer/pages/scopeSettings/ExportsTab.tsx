import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SettingsSection } from '#renderer/kit/settings/SettingsPage.tsx'
import { clientAbove } from '#renderer/model/treeIndex/clientAbove.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { CommittedText } from './CommittedText.tsx'
import { useSettings } from './settingsContext.ts'

export function ExportsTab() {
  const { t } = useStrings()
  const { organisation } = useParts()
  const { here, model, name, readOnly } = useSettings()
  const above = clientAbove(organisation.tree, here.path) ?? name
  return (
    <SettingsSection title={t('settings.exports')} note={t('settings.exportsNote')}>
      <div className="settings-fields">
        <CommittedText
          field="client"
          label={t('group.client')}
          hint={t('settings.clientFallback', { name: above })}
          held={here.client ?? ''}
          readOnly={readOnly}
          undo={t('settings.undoClient')}
        />
        <CommittedText
          field="defaultAuthor"
          label={t('settings.defaultAuthor')}
          hint={t('settings.authorFallback')}
          held={model?.defaultAuthor ?? ''}
          readOnly={readOnly || !model}
          undo={t('settings.undoAuthor')}
        />
      </div>
    </SettingsSection>
  )
}
