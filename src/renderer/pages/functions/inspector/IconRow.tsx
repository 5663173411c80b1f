import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'

import { useInspected } from './inspected.ts'

const PICTURE = 'sha256:'

/** The icon of a step or an actor on the poster. */
export function IconRow() {
  const { t } = useStrings()
  const { element, onPoster } = useInspected()
  if (!onPoster) return null
  const { icon = '' } = element
  return (
    <PropertyRow
      label={t('sheet.poster.icon')}
      value={icon.startsWith(PICTURE) ? t('sheet.poster.iconImage') : icon}
      empty={t('common.none')}
      action={{ label: t('sheet.poster.iconChoose'), onPress: onPoster.onChooseIcon, always: true }}
    />
  )
}
