/*
 * Draws the labelled facts that stand beside a solution's text. Linked records are looked up in
 * the lists of the scope that keeps the solution, while `solutionStanding` adds the decision, the
 * plan and what may be done. Causes, experiments and alternatives are first turned into links with
 * a key, a label and a note, and `LinkList` then draws them and opens them by key. A solution from
 * a scope below gets no rows for decision and plan, and its causes cannot be unlinked here.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import { formatExperimentNumber, formatSolutionNumber } from '#renderer/model/analysis/labels.ts'
import { experimentsFor } from '#renderer/model/analysis/solutionGate.ts'
import { solutionPhase } from '#renderer/model/analysis/solutionResults.ts'
import { alternatives, unaddressCause } from '#renderer/model/analysis/solutions.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { STATUS_LABEL } from '#renderer/model/decisions/decisionStatus.ts'
import { PLAN_STATUS_LABEL, transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { STRENGTH_LABEL } from '#renderer/records/recordWords/causeWords.ts'
import { OUTCOME_LABEL, PHASE_LABEL, SIZE_LABEL } from '#renderer/records/recordWords/solutionWords.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { inSentence } from '#shared/words/labelForms.ts'

import { experimentKey, nodeKey, solutionKey } from '../../analysis/recordKeys.ts'
import { withRecord } from '../../commitWork.ts'
import { FactRow } from '../parts/FactRow.tsx'
import { LinkList } from '../parts/LinkList.tsx'
import { useReader } from '../readerContext.ts'
import type { HeldOf } from '../selectedRecord.ts'
import { solutionStanding } from './solutionStanding.ts'

/** What is known of a solution beside its text. */
export function SolutionFacts({ held }: { readonly held: HeldOf<'solution'> }) {
  const reader = useReader()
  const { t, language, commit, nameOf } = reader
  const { go } = useParts().moves
  const { record, scope } = held
  const { id, benefit, cost, validatedWith, attempts, noneKnown, whyNow, waived } = record
  // A solution from below has to be read against the lists of its own scope, or its links would be
  // sought in the wrong place. Where those lists are not found, the causes still appear, as they
  // come from the solution's own addresses, but without the root mark; experiments and
  // alternatives then have nothing to be chosen from.
  const lists = scope === undefined ? reader.work : reader.below.find((each) => each.scope === scope)
  const { canEdit, decision, plan, plans, onStartPlan } = solutionStanding(record, reader)
  // Plans count only for a solution of the open scope. For one from below, the phases of its
  // alternatives are worked out without them.
  const known = scope === undefined ? plans : []
  // For labels that stand within a line, such as a note or a status; a value that fills a row by
  // itself goes through `t` alone.
  const said = (key: string) => inSentence(t(key), language)
  const muted = (key: string) => <span className="obs-muted">{t(key)}</span>

  const causes = record.addresses.map((address) => {
    const cause = lists?.causes.find((each) => each.id === address.id)
    // The scope is passed twice, as the one that keeps the cause and the one it is read from, so
    // that no scope name is put behind it.
    const name = nameOf(address.id, scope, scope)
    // Only prepares the change. Nothing happens until `commit` runs it, and then it works on the
    // list handed in, not on the one drawn here.
    const cut = withRecord('solutions', id, (list) => unaddressCause(list, id, address.id))
    // Undefined when the address leads to no cause in the lists. The filter below then drops that
    // part, so the note holds the strength alone with no dot trailing; a root cause gives both
    // parts with " · " between them.
    const isRoot = cause && isRootCause(cause)
    return {
      key: nodeKey(address.id, scope),
      label: name,
      note: [said(STRENGTH_LABEL[address.strength]), isRoot && said('observation.rootCause')]
        .filter(Boolean)
        .join(' · '),
      remove:
        canEdit && scope === undefined
          ? {
              says: t('solution.tipUnaddress', { from: formatSolutionNumber(record.number), to: name }),
              onRemove: () => void commit(cut),
            }
          : undefined,
    }
  })
  // Experiments and solutions need `experimentKey` and `solutionKey` before the scope is added,
  // because `resolveSelected` finds them by that form. A cause goes by its bare id.
  const experiments = experimentsFor(record, lists?.experiments ?? []).map((experiment) => ({
    key: nodeKey(experimentKey(experiment.id), scope),
    label: `${formatExperimentNumber(experiment.number)} ${experiment.title}`,
    note: said(OUTCOME_LABEL[experiment.outcome]),
  }))
  const others = alternatives(record, lists?.solutions ?? []).map((solution) => ({
    key: nodeKey(solutionKey(solution.id), scope),
    label: `${formatSolutionNumber(solution.number)} ${solution.title}`,
    note: said(PHASE_LABEL[solutionPhase(solution, known)]),
  }))

  // Several rows tell "nothing there" apart from "not answered". Without attempts, the row says
  // that none are known if `noneKnown` is set, and otherwise that the question is open. The row on
  // why now appears once there is an attempt or a reason, so one attempt without a reason shows it
  // as not answered. In the plan row a plan comes first, then the button where `onStartPlan` is
  // present, and the muted words last.
  return (
    <dl className="obs-facts">
      <FactRow label={t('solution.addresses')} testId="solution-addresses">
        <LinkList links={causes} none={t('observation.noLinks')} />
      </FactRow>
      <FactRow label={t('solution.benefitField')} testId="solution-benefit">
        {benefit ? t(SIZE_LABEL[benefit]) : muted('solution.unset')}
      </FactRow>
      <FactRow label={t('solution.costField')} testId="solution-cost">
        {cost ? t(SIZE_LABEL[cost]) : muted('solution.unset')}
      </FactRow>
      <FactRow label={t('solution.validatedWith')} testId="solution-validated-with">
        {validatedWith.length > 0 ? validatedWith.join(', ') : muted('solution.notAnswered')}
      </FactRow>
      <FactRow label={t('solution.attempts')} testId="solution-attempts">
        {attempts.length > 0 ? (
          <ul className="obs-linked">
            {attempts.map(({ when, what, why }, at) => (
              <li key={at}>
                <span>
                  {when && <strong>{when}: </strong>}
                  {what}
                  {why && ` — ${why}`}
                </span>
              </li>
            ))}
          </ul>
        ) : (
          muted(noneKnown ? 'solution.noneKnown' : 'solution.notAnswered')
        )}
      </FactRow>
      {(attempts.length > 0 || whyNow) && (
        <FactRow label={t('solution.whyNow')} testId="solution-why-now">
          {whyNow || muted('solution.notAnswered')}
        </FactRow>
      )}
      <FactRow label={t('solution.experiments')} testId="solution-experiments">
        <LinkList links={experiments} none={t('solution.none')} />
        {waived && <p>{t('solution.waived', { reason: waived })}</p>}
      </FactRow>
      {scope === undefined && (
        <>
          <FactRow label={t('solution.decision')} testId="solution-decision">
            {decision ? (
              <Led
                to={() => go({ page: 'decisions', id: decision.id }, { over: true })}
                label={formatAdrNumber(decision.number)}
                status={said(STATUS_LABEL[decision.status])}
              />
            ) : (
              muted('solution.none')
            )}
          </FactRow>
          <FactRow label={t('solution.plan')} testId="solution-plan">
            {plan ? (
              <Led
                to={() => go({ page: 'plan', id: plan.id }, { over: true })}
                label={transitionLabel(plan)}
                status={said(PLAN_STATUS_LABEL[plan.status])}
              />
            ) : onStartPlan ? (
              <Button size="small" data-testid="solution-start-plan" onClick={() => onStartPlan(id)}>
                {t('solution.startPlan')}
              </Button>
            ) : (
              muted('solution.noPlan')
            )}
          </FactRow>
        </>
      )}
      <FactRow label={t('solution.alternatives')} testId="solution-alternatives">
        <LinkList links={others} none={t('solution.none')} />
      </FactRow>
    </dl>
  )
}

interface LedProps {
  readonly to: () => void
  readonly label: string
  readonly status: string
}

/**
 * Draws a link to a decision or plan with its standing behind it. The status arrives translated
 * and in sentence form.
 */
function Led({ to, label, status }: LedProps) {
  return (
    <>
      <PanelLink onPress={to}>{label}</PanelLink>
      <span className="obs-muted"> · {status}</span>
    </>
  )
}
