import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { type Step, StepLadder } from '#renderer/kit/recordPage/StepLadder.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { selfAccepted, supersededByUnaccepted } from '#renderer/model/decisions/adrGate.ts'
import { STATUS_LABEL } from '#renderer/model/decisions/decisionStatus.ts'
import type { DecisionStatus } from '#renderer/model/kinds/decision.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import type { ShownDecision } from '../shownDecision.ts'
import { proposerText } from '../signerText.ts'

const SAID: Readonly<Record<DecisionStatus, string>> = {
  proposed: 'adr.saidProposed',
  reviewing: 'adr.saidReviewing',
  accepted: 'adr.saidAccepted',
  rejected: 'adr.saidRejected',
  superseded: 'adr.saidSuperseded',
}

/** The way of a decision to where it stands or may come to stand. */
const WAY: Readonly<Record<DecisionStatus, readonly DecisionStatus[]>> = {
  proposed: ['proposed', 'reviewing'],
  reviewing: ['proposed', 'reviewing'],
  accepted: ['proposed', 'reviewing', 'accepted'],
  rejected: ['proposed', 'reviewing', 'rejected'],
  superseded: ['proposed', 'reviewing', 'accepted', 'superseded'],
}

/** Where a decision stands, since when, by whom and about what. */
export function Standing({ shown }: { readonly shown: ShownDecision }) {
  const { t, language } = useStrings()
  const { model } = useScopeSession()
  const { tree } = useParts()
  const names = usePersonNames()
  const { decision, list, above } = shown
  const { status, date, reason, subjectId } = decision
  const proposer = proposerText(decision, names)
  const about =
    subjectId === undefined
      ? undefined
      : (model.elements.find(({ id }) => id === subjectId)?.name ??
        tree.index.lookup(subjectId)?.name ??
        subjectId)
  const said = [
    t(SAID[status], { day: formatDay(date, language) }),
    reason && t('adr.saidReason', { reason }),
    proposer && `${t('adr.saidProposedBy')} ${proposer}.`,
    about && t('adr.saidAbout', { about }),
  ]
  const isOpenToDoubt = status === 'reviewing' || status === 'accepted'

  const at = WAY[status].indexOf(status)
  const steps: Step[] = WAY[status].map((each, index) => ({
    id: each,
    label: t(STATUS_LABEL[each]),
    state: index < at ? 'done' : index === at ? 'current' : 'todo',
  }))
  if (status === 'proposed' || status === 'reviewing') {
    steps.push({ id: 'verdict', label: t('adr.stepVerdict'), state: 'todo' })
  }
  return (
    <>
      <StepLadder steps={steps} />
      <div className="adr-standing" data-guide="decision.status">
        <p>{said.filter(Boolean).join(' ')}</p>
        {above && <p data-guide="decisions.fromAbove">{t('adr.fromAncestor', { scope: above.name })}</p>}
        {supersededByUnaccepted(decision, list) && <p data-warn="">{t('adr.brokenSuccessor')}</p>}
        {isOpenToDoubt && selfAccepted(decision, names.canonical) && (
          <p data-warn="">{t('adr.selfAccepted', { name: proposer })}</p>
        )}
      </div>
    </>
  )
}
