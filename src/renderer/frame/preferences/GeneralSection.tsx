import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SettingsSection } from '#renderer/kit/settings/SettingsPage.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { TEXT_SIZES } from '#renderer/shell/preferences/fields/appearance.ts'

import { Choice } from './Choice.tsx'

export function GeneralSection() {
  const { t } = useStrings()
  const { order, services } = useParts()
  const { prefs } = services
  return (
    <SettingsSection title={t('prefs.general')}>
      <Choice
        label={t('prefs.language')}
        values={{
          nl: t('common.languageNl'),
          de: t('common.languageDe'),
          en: t('common.languageEn'),
        }}
        value={prefs.language}
        onChange={prefs.chooseLanguage}
      />
      <Choice
        label={t('prefs.theme')}
        values={{
          light: t('menu.themeLight'),
          dark: t('menu.themeDark'),
          system: t('menu.themeSystem'),
        }}
        value={prefs.themeMode}
        onChange={prefs.chooseTheme}
      />
      <Choice
        label={t('prefs.textSize')}
        hint={t('prefs.textSizeHint')}
        guide="prefs.textSize"
        values={Object.fromEntries(TEXT_SIZES.map((size) => [size, t('kit.textSize.percent', { size })]))}
        value={String(prefs.textSize)}
        onChange={(size) => prefs.chooseTextSize(Number(size))}
      />
      <Choice
        label={t('kit.density')}
        hint={t('prefs.densityHint')}
        guide="prefs.density"
        values={{
          comfortable: t('kit.density.comfortable'),
          compact: t('kit.density.compact'),
        }}
        value={prefs.density}
        onChange={prefs.chooseDensity}
      />
      <Choice
        label={t('prefs.projectOrder')}
        values={{ name: t('picker.orderName'), updated: t('picker.orderUpdated') }}
        value={order.order}
        onChange={order.chooseOrder}
      />
    </SettingsSection>
  )
}
