import { type ReactNode, useState } from 'react'

import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { causeEvidence } from '#renderer/model/analysis/bodySections.ts'
import { verifyCause } from '#renderer/model/analysis/causes.ts'
import { concludeExperiment, isConcluded } from '#renderer/model/analysis/experiments.ts'
import { formatSolutionNumber } from '#renderer/model/analysis/labels.ts'
import { seenAgain } from '#renderer/model/analysis/observations.ts'
import { reopenWithdraws, type SolutionWork } from '#renderer/model/analysis/solutions.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Experiment, ExperimentOutcome } from '#renderer/model/kinds/experiment.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import { listed } from '#shared/words/listed.ts'

import { changeIn, type Commit, type CommitBelow, withRecord } from '../commitWork.ts'
import { ConcludeDialog } from '../dialogs/ConcludeDialog.tsx'
import { ReasonDialog } from '../dialogs/ReasonDialog.tsx'
import { SeenDialog } from '../dialogs/SeenDialog.tsx'
import type { Lifecycle } from '../readers/readerContext.ts'

interface LifecycleInput {
  readonly work: SolutionWork
  readonly commit: Commit
  readonly changeBelow?: CommitBelow | undefined
  readonly today: string
  readonly nameOf: (id: string, scope?: string) => string
}

/** What is asked before a step lands. */
type Asked =
  | {
      readonly step: 'seen'
      readonly observation: Observation
      readonly scope?: string | undefined
      readonly landed?: (() => void) | undefined
    }
  | { readonly step: 'verify'; readonly cause: Cause }
  | { readonly step: 'conclude'; readonly experiment: Experiment; readonly outcome: ExperimentOutcome }
  | { readonly step: 'reopen'; readonly experiment: Experiment }

/** The steps in the life of a record that may ask something first, with the dialog that asks. */
export function useLifecycle({
  work,
  commit,
  changeBelow,
  today,
  nameOf,
}: LifecycleInput): Lifecycle & { readonly dialogs: ReactNode } {
  const { t } = useStrings()
  const [asked, ask] = useState<Asked>()
  const close = () => ask(undefined)

  const verify = ({ id }: Cause, confirmed?: string) =>
    commit(withRecord('causes', id, (causes) => verifyCause(causes, id, { date: today, t, confirmed })))
  const conclude = (
    { id }: Experiment,
    outcome: ExperimentOutcome,
    said?: { readonly result: string; readonly to: string },
  ) =>
    commit(({ experiments }) => {
      const moved = concludeExperiment(experiments, id, outcome, today, said)
      if (moved.ok) return { experiments: moved.experiments }
      return moved.refusal === 'missing' ? undefined : { refused: 'observation.changedMeanwhile' }
    })

  return {
    seeAgain: (observation, scope, landed) => ask({ step: 'seen', observation, scope, landed }),
    verify(cause) {
      if (causeEvidence(cause.body).complete) verify(cause)
      else ask({ step: 'verify', cause })
    },
    moveExperiment(experiment, to) {
      if (isConcluded(to)) ask({ step: 'conclude', experiment, outcome: to })
      else if (isConcluded(experiment.outcome)) ask({ step: 'reopen', experiment })
      else conclude(experiment, to)
    },
    dialogs: asked && dialogOf(asked),
  }

  function dialogOf(step: Asked): ReactNode {
    switch (step.step) {
      case 'seen': {
        const { observation, scope, landed } = step
        const { id, date: firstSeen } = observation
        return (
          <SeenDialog
            subject={{ id, label: nameOf(id, scope), firstSeen }}
            today={today}
            onConfirm={({ date, note }) => {
              const change = withRecord('observations', id, (list) => seenAgain(list, id, date, note))
              return changeIn({ commit, changeBelow }, scope, change)
            }}
            onClose={(hasLanded) => {
              close()
              if (hasLanded) landed?.()
            }}
          />
        )
      }
      case 'verify': {
        const { cause } = step
        return (
          <ReasonDialog
            step="verify"
            subject={{ id: cause.id, label: nameOf(cause.id) }}
            onConfirm={(confirmed) => verify(cause, confirmed)}
            onClose={close}
          />
        )
      }
      case 'conclude': {
        const { experiment, outcome } = step
        const { id, from, result } = experiment
        return (
          <ConcludeDialog
            subject={{ id, label: nameOf(id), outcome, from, result }}
            today={today}
            onConfirm={(said) => conclude(experiment, outcome, said)}
            onClose={close}
          />
        )
      }
      case 'reopen': {
        const { experiment } = step
        const withdrawn = reopenWithdraws(work, experiment.id).map(({ number }) =>
          formatSolutionNumber(number),
        )
        return (
          <ConfirmDialog
            open
            tone="primary"
            title={t('solution.reopenTitle', { name: nameOf(experiment.id) })}
            body={
              withdrawn.length > 0
                ? t('solution.reopenWithdraws', { names: listed(withdrawn, t) })
                : t('solution.reopenBody')
            }
            confirmLabel={t('solution.reopenConfirm')}
            cancelLabel={t('common.cancel')}
            onCancel={close}
            onConfirm={() => {
              if (conclude(experiment, 'running')) close()
            }}
          />
        )
      }
    }
  }
}
