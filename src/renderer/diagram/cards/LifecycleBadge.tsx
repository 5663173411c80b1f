import type { ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { LifecyclePhase } from '#renderer/model/kinds/lifecycle.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { phaseLabelKey } from './lifecycleLegend.ts'

/** In the corner of a card, the phase that it is in. */
export function LifecycleBadge({ lifecycle, show }: { lifecycle: LifecyclePhase; show: boolean }) {
  const { t } = useStrings()
  const word = show && lifecycleWord(lifecycle, t)
  return word ? <span className="bk-tile__corner">{word}</span> : null
}

/** Nothing for what is live: that is what a card is anyway. */
export function lifecycleWord(phase: LifecyclePhase, t: Translate): ReactNode {
  if (phase === 'live') return null
  const name = t(phaseLabelKey(phase))
  return (
    <span className="bk-life" data-phase={phase} role="img" aria-label={t('node.lifecycleAria', { name })}>
      {name}
    </span>
  )
}
