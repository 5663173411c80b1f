import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SettingsSection } from '#renderer/kit/settings/SettingsPage.tsx'
import { SettingSwitch } from '#renderer/kit/settings/SettingSwitch.tsx'
import { useMachineSettings } from '#renderer/shell/preferences/useMachineSettings.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { FolderOwn } from '#renderer/storage/folder/sync/folderOwn.ts'

type Given = Pick<SourceScreenProps, 'notify' | 'own'>

/** When a folder that git keeps is brought in step with its remote. */
export function FolderPreferences({ own: given, notify }: Given) {
  const own = given as FolderOwn | undefined
  return own?.sync ? <SyncSettings own={own} notify={notify} /> : null
}

function SyncSettings({ own, notify }: Given & { own: FolderOwn }) {
  const { t } = useStrings()
  const [settings, change] = useMachineSettings({
    where: 'folderSettings',
    read: async () => ((await isSynced(own)) ? own.readSettings() : undefined),
    write: own.writeSettings,
    report: own.report,
    notify,
  })
  if (!settings) return null

  return (
    <SettingsSection title={t('prefs.thisMachine')} note={t('prefs.thisMachineNote')}>
      <SettingSwitch
        label={t('prefs.pullOnOpen')}
        checked={settings.pullOnOpen}
        onChange={(pullOnOpen) => change({ pullOnOpen })}
      />
      <SettingSwitch
        label={t('prefs.pushAfterSnapshot')}
        checked={settings.pushAfterSnapshot}
        onChange={(pushAfterSnapshot) => change({ pushAfterSnapshot })}
      />
    </SettingsSection>
  )
}

/**
 * Whether git keeps the folder. Where an opening found no remote the switches stay too: nothing else turns off what
 * each opening then complains of.
 */
async function isSynced({ sync }: FolderOwn): Promise<boolean> {
  return sync !== undefined && (await sync.available()) && (await sync.keeping())
}
