import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SettingsSection } from '#renderer/kit/settings/SettingsPage.tsx'
import { SettingSwitch } from '#renderer/kit/settings/SettingSwitch.tsx'
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import {
  DEFAULT_EDITOR_PREFERENCES,
  type EditorPreferences,
  mergePreferences,
} from '#renderer/shell/preferences/editorPreferences.ts'

import { Choice } from './Choice.tsx'

const SWITCHES = [
  ['showGrid', 'prefs.grid'],
  ['snapToGrid', 'prefs.snap'],
  ['showMinimap', 'prefs.minimap'],
  ['showLifecycle', 'prefs.badges'],
  ['showEdgeLabels', 'prefs.lineLabels'],
] as const

/** How every board is shown and tidied, until somebody says otherwise on the board. */
export function CanvasSection() {
  const { t } = useStrings()
  const { prefs } = useParts().services
  const editor = mergePreferences(prefs.preferences)
  const { tidyOptions } = editor
  const change = (patch: Partial<EditorPreferences>) => prefs.savePreferences({ ...editor, ...patch })
  const changeTidy = (patch: Partial<TidyOptions>) => change({ tidyOptions: { ...tidyOptions, ...patch } })

  function reset() {
    prefs.savePreferences({ ...DEFAULT_EDITOR_PREFERENCES })
    // Another window may have chosen what already stands at its default here.
    void prefs.writePreference(DEFAULT_EDITOR_PREFERENCES)
  }

  return (
    <SettingsSection title={t('prefs.canvas')} note={t('prefs.canvasNote')}>
      {SWITCHES.map(([field, label]) => (
        <SettingSwitch
          key={field}
          label={t(label)}
          checked={editor[field]}
          onChange={(checked) => change({ [field]: checked })}
        />
      ))}
      <Choice
        label={t('prefs.tidyDirection')}
        values={{
          hybrid: t('prefs.tidyHybrid'),
          horizontal: t('prefs.tidyHorizontal'),
          vertical: t('prefs.tidyVertical'),
          auto: t('prefs.tidyAuto'),
        }}
        value={tidyOptions.direction}
        onChange={(direction) => changeTidy({ direction })}
      />
      <Choice
        label={t('prefs.tidyDensity')}
        values={{
          compact: t('prefs.tidyCompact'),
          normal: t('prefs.tidyNormal'),
          spacious: t('prefs.tidySpacious'),
        }}
        value={tidyOptions.density}
        onChange={(density) => changeTidy({ density })}
      />
      <Button variant="quiet" size="small" onClick={reset}>
        {t('prefs.canvasReset')}
      </Button>
    </SettingsSection>
  )
}
