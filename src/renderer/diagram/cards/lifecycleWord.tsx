import type { ReactNode } from 'react'

import type { LifecyclePhase } from '#renderer/model/kinds/lifecycle.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { phaseLabelKey } from './lifecycleLegend.ts'

/** The phase that a card is in. Nothing for what is live: that is what a card is anyway. */
export function lifecycleWord(phase: LifecyclePhase, t: Translate): ReactNode {
  if (phase === 'live') return null
  const name = t(phaseLabelKey(phase))
  return (
    <span className="bk-life" data-phase={phase} role="img" aria-label={t('node.lifecycleAria', { name })}>
      {name}
    </span>
  )
}
