import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { splitKey } from '../analysis/recordKeys.ts'
import { useReader } from '../readers/readerContext.ts'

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
  const { here, ask } = useReader()
  const records = ticked.map(splitKey)
  const [first] = records
  const isOneScope = records.every(({ scope }) => scope === first?.scope)
  const count = records.length
  return (
    <>
      {kind === 'observation' && (
        <Button
          variant="primary"
          reason={isOneScope ? undefined : t('observation.bulkOneScope')}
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
