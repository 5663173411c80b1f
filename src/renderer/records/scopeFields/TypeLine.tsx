import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { ServedByView } from './servedByOf.ts'

const WORDS = {
  agrees: { key: 'org.typeAgrees', warns: false },
  disagrees: { key: 'org.typeDisagrees', warns: true },
  unserved: { key: 'org.typeUnserved', warns: false },
  gone: { key: 'org.typeGone', warns: true },
  unsaid: { key: 'org.typeUnsaid', warns: false },
} as const

/** How the type that a scope says fits the units that serve it. */
export function TypeLine({ type }: Pick<ServedByView, 'type'>) {
  const { t } = useStrings()
  const { link, name = '', unitTypeId: id = '', servingTypes } = type
  if (link === 'unsaid' && servingTypes.length === 0) return null
  const { key, warns } = WORDS[link]
  return <p data-warns={warns || undefined}>{t(key, { type: name, types: servingTypes.join(', '), id })}</p>
}
