import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SettingsSection } from '#renderer/kit/settings/SettingsPage.tsx'
import { SettingSwitch } from '#renderer/kit/settings/SettingSwitch.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useMachineSettings } from '#renderer/shell/preferences/useMachineSettings.ts'
import type { OpenShell } from '#renderer/shell/sources/useShell.ts'

import { Choice } from './Choice.tsx'

interface UpdatesProps {
  readonly updateSettings: NonNullable<OpenShell['updateSettings']>
}

/** How this installation looks for new versions; nothing while there is nowhere to look. */
export function UpdatesSection({ updateSettings }: UpdatesProps) {
  const { t } = useStrings()
  const { services } = useParts()
  const [settings, change] = useMachineSettings({
    where: 'updateSettings',
    read: () => updateSettings.read(),
    write: ({ checkAutomatically, channel }) =>
      updateSettings.write({
        ...(checkAutomatically !== undefined && { checkAutomatically }),
        ...(channel && { channel }),
      }),
    report: services.failed,
    notify: services.toasts.notify,
  })
  if (!settings) return null

  return (
    <SettingsSection title={t('prefs.updates')} note={t('prefs.updatesNote')}>
      <SettingSwitch
        label={t('prefs.checkAutomatically')}
        checked={settings.checkAutomatically}
        onChange={(checkAutomatically) => change({ checkAutomatically })}
      />
      <Choice
        label={t('prefs.channel')}
        hint={t('prefs.channelNote')}
        values={{ stable: t('prefs.channelStable'), beta: t('prefs.channelBeta') }}
        value={settings.channel}
        onChange={(channel) => change({ channel })}
      />
    </SettingsSection>
  )
}
