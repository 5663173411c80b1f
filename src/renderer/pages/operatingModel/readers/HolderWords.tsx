import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { HolderFact } from '../facts/organisationFacts.ts'

interface HolderWordsProps {
  readonly holders: readonly HolderFact[]
  /** How many more people the place asks for. */
  readonly vacant: number
}

/** Who holds a role in a unit. */
export function HolderWords({ holders, vacant }: HolderWordsProps) {
  const { t } = useStrings()
  if (holders.length > 0) {
    return holders.map(({ name, acting }) => (acting ? t('operating.acting', { name }) : name)).join(', ')
  }
  return vacant > 0 ? (
    <span className="operating-vacant">{t('operating.vacant')}</span>
  ) : (
    <span data-quiet>{t('operating.nobodyYet')}</span>
  )
}
