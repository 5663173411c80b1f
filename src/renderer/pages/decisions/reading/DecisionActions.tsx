import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { NextStep } from '#renderer/kit/recordPage/NextStep.tsx'
import { RecordActions } from '#renderer/kit/recordPage/RecordActions.tsx'
import { adrGate, adrOpenItems } from '#renderer/model/decisions/adrGate.ts'
import { adrMovesFrom, isAdrDeletable, isAdrLocked } from '#renderer/model/decisions/decisionStatus.ts'
import { historyOf } from '#renderer/model/history/subjectPlace.ts'
import type { DecisionStatus } from '#renderer/model/kinds/decision.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { ShownDecision } from '../shownDecision.ts'
import type { ReadingActs } from './AdrRecord.tsx'

interface Verb {
  readonly label: string
  /** Stands under the title, and not in the menu. */
  readonly next?: 'primary' | 'other'
}

const VERBS: Readonly<Record<DecisionStatus, Partial<Record<DecisionStatus, Verb>>>> = {
  proposed: {
    reviewing: { label: 'adr.verbReview', next: 'primary' },
    rejected: { label: 'adr.verbWithdraw' },
  },
  reviewing: {
    accepted: { label: 'adr.verbAccept', next: 'primary' },
    rejected: { label: 'adr.verbReject', next: 'other' },
    proposed: { label: 'adr.verbSendBack' },
  },
  accepted: { superseded: { label: 'adr.verbSupersede' } },
  rejected: {},
  superseded: {},
}

const verbsOf = (status: DecisionStatus) =>
  adrMovesFrom(status).flatMap((to) => {
    const verb = VERBS[status][to]
    return verb ? { to, ...verb } : []
  })

interface DecisionActsProps extends ReadingActs {
  readonly shown: ShownDecision
  readonly mayWrite: boolean
}

/** The next step of a decision, and what keeps it from being accepted. */
export function DecisionNext({ shown, mayWrite, onMove }: DecisionActsProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { decision, list, above } = shown
  if (above) {
    const label = t('adr.openScope', { scope: above.name })
    const onPress = () => moves.go({ scope: above.path, page: 'decisions', id: decision.id })
    return <NextStep actions={[{ label, primary: true, onPress }]} dataGuide="decision.next" />
  }

  const steps = mayWrite ? verbsOf(decision.status).filter(({ next }) => next) : []
  if (steps.length === 0) return undefined
  const open = adrOpenItems(adrGate(decision, 'accepted', { list }))
  return (
    <NextStep
      dataGuide="decision.next"
      open={open.length}
      actions={steps.map(({ to, label, next }) => ({
        label:
          to === 'accepted' && open.length > 0 ? t('adr.verbAcceptHeld', { count: open.length }) : t(label),
        primary: next === 'primary',
        refused:
          to === 'accepted' && open.length > 0 ? t('kit.next.holds', { count: open.length }) : undefined,
        dataGuide: 'decision.move',
        onPress: () => onMove(to),
      }))}
    />
  )
}

export function DecisionActions({ shown, mayWrite, onWrite, onMove, onDelete }: DecisionActsProps) {
  const { t } = useStrings()
  const { moves, share } = useParts()
  const here = useScopeUp()
  const { decision, above } = shown
  const { id, status } = decision
  return (
    <RecordActions
      verbs={
        !above && (
          <Button variant="quiet" onClick={() => moves.go(historyOf('decision', id))}>
            {t('common.history')}
          </Button>
        )
      }
      edit={mayWrite && !isAdrLocked(decision) ? { onPress: () => onWrite() } : undefined}
      moreGuide="decision.more"
      more={[
        ...(mayWrite ? verbsOf(status) : [])
          .filter(({ next }) => !next)
          .map(({ to, label }) => ({
            label: t(label),
            'data-guide': 'decision.move',
            onSelect: () => onMove(to),
          })),
        {
          label: t('common.copyLink'),
          onSelect: () => share.shareTo({ scope: above?.path ?? here, page: 'decisions', id }),
        },
        ...(mayWrite && isAdrDeletable(decision)
          ? [{ label: t('adr.verbDelete'), final: true, onSelect: onDelete }]
          : []),
      ]}
    />
  )
}
