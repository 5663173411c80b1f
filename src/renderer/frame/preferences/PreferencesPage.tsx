import './preferences.css'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { WINDOW_BAR } from '#renderer/kit/pages/windowBar.ts'
import { WindowPage } from '#renderer/kit/pages/WindowPage.tsx'
import { SettingsPage } from '#renderer/kit/settings/SettingsPage.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

import { CanvasSection } from './CanvasSection.tsx'
import { GeneralSection } from './GeneralSection.tsx'
import { UpdatesSection } from './UpdatesSection.tsx'

/** What a person chooses for themselves on this machine, over the whole window. */
export function PreferencesPage() {
  const { t } = useStrings()
  const { moves, services } = useParts()
  const { hostCommands, kind, own, updateSettings } = useShell()
  const { preferencesPanel: SourcePanel } = kind
  const title = t('prefs.title')
  return (
    <WindowPage aria-label={title} onClose={moves.close}>
      <div className={`kit-preferences__bar ${WINDOW_BAR}`}>
        <IconButton size="small" label={t('common.close')} onClick={moves.close}>
          <CloseIcon />
        </IconButton>
      </div>
      <SettingsPage
        title={title}
        owner={t(hostCommands ? 'prefs.owner' : 'prefs.ownerBrowser')}
        guide="prefs.page"
      >
        <GeneralSection />
        <CanvasSection />
        {updateSettings && <UpdatesSection updateSettings={updateSettings} />}
        {SourcePanel && (
          <ShellBoundary where="sourcePreferencesPanel">
            <SourcePanel own={own} notify={services.toasts.notify} />
          </ShellBoundary>
        )}
      </SettingsPage>
    </WindowPage>
  )
}
