/*
 * Compares the title being written with the given causes and lists the similar ones, so that one
 * of them can be used instead.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'

import { causeCandidate } from '../dialogs/fields/CausePicker.tsx'
import { LookAlikes } from '../dialogs/fields/LookAlikes.tsx'
import { similarTitles } from './similarTitles.ts'

interface CausesAlikeProps {
  readonly title: string
  readonly causes: readonly Cause[]
  readonly onUse: (id: string) => void
}

/** Offers the causes that say much the same as one that is being written. */
export function CausesAlike({ title, causes, onUse }: CausesAlikeProps) {
  const { t } = useStrings()
  const tip = t('observation.formExistingCauseTip')
  // The tip is spread last, so this shared one would win over a tip that a candidate brings along.
  const rows = similarTitles(title, causes).map((cause) => ({ ...causeCandidate(cause), tip }))
  return (
    <LookAlikes
      title={t('observation.causeAlike')}
      rows={rows}
      act={{ label: t('observation.causeUse') }}
      onUse={onUse}
    />
  )
}
