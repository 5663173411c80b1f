import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isArchived, isMerged, isMoved } from '#renderer/model/analysis/observationStates.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { splitKey } from '../analysis/recordKeys.ts'
import { useReader } from '../readers/readerContext.ts'
import { resolveSelected } from '../readers/selectedRecord.ts'

interface BulkActionsProps {
  /** The keys of the ticked rows, in the order in which they were ticked. */
  readonly ticked: readonly string[]
  readonly kind: 'cause' | 'observation'
  readonly onAsk: (ids: readonly string[], scope?: string) => void
  /** The ticks have served. */
  readonly onDone: () => void
}

/** What can be done with several rows at once. */
export function BulkActions({ ticked, kind, onAsk, onDone }: BulkActionsProps) {
  const { t } = useStrings()
  const { here, ask, work, below } = useReader()
  const records = ticked.map(splitKey)
  const observations = ticked.flatMap((key) => {
    const held = resolveSelected(key, work, below)
    return held?.kind === 'observation' ? held.record : []
  })
  const [first] = records
  const isOneScope = records.every(({ scope }) => scope === first?.scope)
  const count = records.length
  return (
    <>
      {kind === 'observation' && (
        <Button
          variant="primary"
          reason={awayRefusal(observations, t) ?? (isOneScope ? undefined : t('observation.bulkOneScope'))}
          onClick={() => {
            onAsk(
              records.map(({ id }) => id),
              first?.scope,
            )
            onDone()
          }}
        >
          {count === 1 ? t('observation.bulkAskWhyOne') : t('observation.bulkAskWhy', { count })}
        </Button>
      )}
      {ask.merge && (
        <Button
          reason={count < 2 ? t('observation.bulkMergeTwo') : undefined}
          onClick={() => {
            ask.merge?.(
              kind,
              records.map(({ id, scope = here }) => ({ scope, id })),
            )
            onDone()
          }}
        >
          {t('observation.bulkMerge')}
        </Button>
      )}
    </>
  )
}

/** A cause would explain what no longer takes part. */
function awayRefusal(observations: readonly Observation[], t: Translate): string | undefined {
  if (observations.some(isMoved)) return t('observation.mergeRefusedMissing')
  if (observations.some(isMerged)) return t('observation.mergeRefusedMerged')
  return observations.some(isArchived) ? t('observation.mergeRefusedArchived') : undefined
}
