import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

import type { FrameBand } from './useAgentBand.tsx'

/** Says that an example is looked at, and lets the person keep it or leave. */
export function useVisitBand(): FrameBand | undefined {
  const { t } = useStrings()
  const { props, provider, services } = useParts()
  const { visiting } = props
  if (!visiting) return undefined

  /** What is kept is the example as stored, so what the person wrote last must be there first. */
  const keep = async (landed: () => void) => {
    try {
      await provider.openScope?.flush()
    } catch (cause) {
      services.toasts.notify(t('example.keepUnwritten', { reason: reasonIn(cause, t) }), 'error')
      return
    }
    landed()
  }
  const { asking } = visiting
  if (asking) {
    return {
      id: 'example',
      tone: 'looking',
      title: t('example.keepAsk'),
      detail: t('example.keepAskDetail'),
      action: (
        <>
          <Button size="small" variant="primary" onClick={() => void keep(() => asking.onKeep())}>
            {t('example.keepUnder')}
          </Button>
          <Button size="small" variant="quiet" onClick={() => asking.onCancel()}>
            {t('example.keepNot')}
          </Button>
        </>
      ),
    }
  }
  return {
    id: 'example',
    tone: 'looking',
    title: t('example.band'),
    action: (
      <>
        <Button
          size="small"
          variant="primary"
          data-guide="example.keep"
          onClick={() => void keep(() => visiting.onKeep())}
        >
          {t(visiting.holdsWork ? 'example.keepCopy' : 'example.keep')}
        </Button>
        <Button size="small" variant="quiet" data-guide="example.leave" onClick={() => visiting.onLeave()}>
          {t('example.leave')}
        </Button>
      </>
    ),
  }
}
