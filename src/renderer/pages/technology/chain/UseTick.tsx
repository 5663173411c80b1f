import '../lens/lens.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { cardAt, cardRecords } from '../cards.ts'
import { useLandscape } from '../landscapeParts.ts'

const WORDS = {
  runs: 'landscape.tickRuns',
  use: 'landscape.tickUses',
  implied: 'landscape.tickImplied',
  none: 'landscape.tickNone',
} as const

/** How the application whose uses are edited stands to a card. */
export function UseTick({ card }: { readonly card: string }) {
  const { t } = useStrings()
  const { landscape, writing } = useLandscape()
  const application = cardRecords(landscape).applications.get(writing.ticking ?? '')
  if (!application) return null
  const { id } = cardAt(card)
  const { hostedOn, uses, binds, implied } = application
  const isUsed = uses.includes(id) || binds.includes(id)
  const how = hostedOn.includes(id) ? 'runs' : isUsed ? 'use' : implied.includes(id) ? 'implied' : 'none'
  return <i className="use-tick" data-how={how} role="img" aria-label={t(WORDS[how])} />
}
