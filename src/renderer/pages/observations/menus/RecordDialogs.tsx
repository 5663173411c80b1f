import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { removeCause } from '#renderer/model/analysis/causeLinks.ts'
import { newExperiment, removeExperiment } from '#renderer/model/analysis/experiments.ts'
import { nextExperimentNumber, nextSolutionNumber } from '#renderer/model/analysis/labels.ts'
import { removeObservation, setArchived, setNoted } from '#renderer/model/analysis/observations.ts'
import {
  addressCause,
  causesForProposal,
  dropSolution,
  forgetCause,
  mayPlanExperiment,
  newSolution,
  planExperiment,
  removeSolution,
  waiveExperiment,
} from '#renderer/model/analysis/solutions.ts'
import { isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { experimentKey, pictureKey, solutionKey } from '../analysis/recordKeys.ts'
import { changeIn, type ChangeWork, takeStep, withRecord } from '../commitWork.ts'
import { AddressDialog } from '../dialogs/AddressDialog.tsx'
import { NewExperimentDialog } from '../dialogs/NewExperimentDialog.tsx'
import { NewSolutionDialog } from '../dialogs/NewSolutionDialog.tsx'
import { ReasonDialog } from '../dialogs/ReasonDialog.tsx'
import { MergePage } from '../merging/MergePage.tsx'
import { MovePage } from '../moving/MovePage.tsx'
import { useReader } from '../readers/readerContext.ts'
import { numberedName } from '../readers/recordNames.ts'
import type { AskedStep } from './recordAsks.ts'

interface RecordDialogsProps {
  readonly asked: AskedStep
  readonly onClose: () => void
  /** Goes to a record that was made. */
  readonly onMade: (key: string) => void
  readonly onRemoved: (id: string) => void
}

/** Asks what a step needs to know, and takes it. */
export function RecordDialogs({ asked, onClose, onMade, onRemoved }: RecordDialogsProps) {
  const reader = useReader()
  const { makeId } = useParts().props
  const { here, work, commit, today, t, nameOf } = reader

  switch (asked.step) {
    case 'archive': {
      const { id } = asked
      return (
        <ReasonDialog
          key={id}
          step="archive"
          subject={{ id, label: nameOf(id) }}
          onConfirm={(note) =>
            commit(takeStep('observations', id, (list) => setArchived(list, id, true, today, note)))
          }
          onClose={onClose}
        />
      )
    }
    case 'note': {
      const { observation, scope } = asked
      const { id } = observation
      return (
        <ReasonDialog
          key={id}
          step="note"
          subject={{ id, label: nameOf(id, scope) }}
          onConfirm={(reason) =>
            changeIn(
              reader,
              scope,
              takeStep('observations', id, (list) => setNoted(list, id, true, today, reason)),
            )
          }
          onClose={onClose}
        />
      )
    }
    case 'merge': {
      const { kind, records } = asked
      return (
        <MergePage
          kind={kind}
          records={records}
          onMerged={({ scope, id }) => {
            onClose()
            if (isWithinScope(scope, here)) reader.openKey(pictureKey(here, scope, id))
          }}
          onClose={onClose}
        />
      )
    }
    case 'move': {
      const { id } = asked
      return (
        <MovePage
          id={id}
          onMoved={({ scope }) => {
            onClose()
            if (isWithinScope(scope, here)) reader.openKey(pictureKey(here, scope, id))
            else reader.openScope(scope, id)
          }}
          onClose={onClose}
        />
      )
    }
    case 'propose':
      return (
        <NewSolutionDialog
          causes={causesForProposal(work.causes)}
          causeId={asked.cause}
          onConfirm={(said) => {
            const id = makeId('so')
            const landed = commit(({ solutions }) => {
              const number = nextSolutionNumber(solutions)
              return { solutions: [...solutions, newSolution({ ...said, id, number, date: today, t })] }
            })
            if (landed) onMade(solutionKey(id))
            return landed
          }}
          onClose={onClose}
        />
      )
    case 'remove': {
      const { kind, id } = asked
      const { title, body, change } = REMOVING[kind]
      return (
        <ConfirmDialog
          open
          title={t(title, { name: nameOf(id) })}
          body={t(body)}
          confirmLabel={t('observation.delete')}
          cancelLabel={t('common.cancel')}
          onCancel={onClose}
          onConfirm={() => {
            if (!commit(change(id))) return
            onRemoved(id)
            onClose()
          }}
        />
      )
    }
    case 'address':
    case 'drop':
    case 'plan':
    case 'waive': {
      const { id } = asked.solution
      // What is typed stays, also when somebody else has removed the solution meanwhile.
      const solution = work.solutions.find((each) => each.id === id) ?? asked.solution
      return <SolutionDialog key={id} step={asked.step} solution={solution} {...{ onClose, onMade }} />
    }
  }
}

interface Removing {
  readonly title: string
  readonly body: string
  readonly change: (id: string) => ChangeWork
}

/** With a record go the links to it. Where it is gone already, that is said. */
const REMOVING: Readonly<Record<Extract<AskedStep, { readonly step: 'remove' }>['kind'], Removing>> = {
  observation: {
    title: 'observation.deleteTitle',
    body: 'observation.deleteBody',
    change: (id) => (now) =>
      now.observations.some((each) => each.id === id) ? removeObservation(now, id) : undefined,
  },
  cause: {
    title: 'observation.deleteCauseTitle',
    body: 'observation.deleteCauseBody',
    change: (id) => (now) =>
      now.causes.some((each) => each.id === id)
        ? { causes: removeCause(now, id).causes, solutions: forgetCause(now.solutions, id) }
        : undefined,
  },
  solution: {
    title: 'solution.deleteTitle',
    body: 'solution.deleteBody',
    change: (id) => (now) =>
      now.solutions.some((each) => each.id === id) ? removeSolution(now, id) : undefined,
  },
  experiment: {
    title: 'solution.deleteTitle',
    body: 'solution.deleteExperimentBody',
    change: (id) => withRecord('experiments', id, (list) => removeExperiment(list, id)),
  },
}

interface SolutionDialogProps extends Pick<RecordDialogsProps, 'onClose' | 'onMade'> {
  readonly step: 'address' | 'drop' | 'plan' | 'waive'
  readonly solution: Solution
}

function SolutionDialog({ step, solution, onClose, onMade }: SolutionDialogProps) {
  const { work, commit, today, t } = useReader()
  const { makeId } = useParts().props
  const { id, addresses } = solution
  const given = { subject: { id, label: numberedName({ kind: 'solution', record: solution }) }, onClose }

  switch (step) {
    case 'address':
      return (
        <AddressDialog
          {...given}
          causes={causesForProposal(work.causes).filter(
            (cause) => !addresses.some((held) => held.id === cause.id),
          )}
          onConfirm={({ causeId, strength }) =>
            commit(takeStep('solutions', id, (list) => addressCause(list, id, { id: causeId, strength })))
          }
        />
      )
    case 'plan':
      return (
        <NewExperimentDialog
          {...given}
          onConfirm={(said) => {
            const made = makeId('ex')
            const landed = commit((now) => {
              const held = now.solutions.find((each) => each.id === id)
              if (!held) return undefined
              if (!mayPlanExperiment(held)) return { refused: 'observation.changedMeanwhile' }
              const number = nextExperimentNumber(now.experiments)
              const experiment = newExperiment({ ...said, id: made, number, tests: [id], from: today, t })
              return planExperiment(now, experiment, today)
            })
            if (landed) onMade(experimentKey(made))
            return landed
          }}
        />
      )
    case 'drop':
      return (
        <ReasonDialog
          {...given}
          step="drop"
          onConfirm={(reason) =>
            commit(takeStep('solutions', id, (list) => dropSolution(list, id, reason, today)))
          }
        />
      )
    case 'waive':
      return (
        <ReasonDialog
          {...given}
          step="waive"
          onConfirm={(reason) =>
            commit(takeStep('solutions', id, (list) => waiveExperiment(list, id, reason, today)))
          }
        />
      )
  }
}
