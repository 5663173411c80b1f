import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'

import { POSTER_ICONS } from '../poster/items/iconCatalogue.ts'
import { useInspected } from './inspected.ts'

const PICTURE = 'sha256:'

/** The icon of a step or an actor on the poster. */
export function IconRow() {
  const { t } = useStrings()
  const { element, onPoster } = useInspected()
  if (!onPoster) return null
  const { icon = '' } = element
  const named = POSTER_ICONS.has(icon) ? t(`sheet.icon.${icon}`) : icon
  return (
    <PropertyRow
      label={t('sheet.poster.icon')}
      value={icon.startsWith(PICTURE) ? t('sheet.poster.iconImage') : named}
      empty={t('common.none')}
      action={{ label: t('sheet.poster.iconChoose'), onPress: onPoster.onChooseIcon, always: true }}
    />
  )
}
