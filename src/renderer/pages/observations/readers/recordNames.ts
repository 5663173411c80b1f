/*
 * Builds the words by which analysis records, decisions and plans are called. `recordCode` picks
 * the number by kind, `numberedName` puts the title behind it, and `recordNames` takes the lists
 * once and returns a function that looks ids up in them. That function keeps the lists it was
 * built with, so changed lists need a new one.
 */
import {
  causeLabel,
  formatExperimentNumber,
  formatObservationNumber,
  formatSolutionNumber,
} from '#renderer/model/analysis/labels.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { type HeldRecord, recordById } from './selectedRecord.ts'

/** The number that people know a record by. */
export function recordCode({ kind, record }: HeldRecord): string {
  switch (kind) {
    case 'cause':
      return causeLabel(record)
    case 'experiment':
      return formatExperimentNumber(record.number)
    case 'observation':
      return formatObservationNumber(record.number)
    case 'solution':
      return formatSolutionNumber(record.number)
  }
}

export function numberedName(held: HeldRecord): string {
  return `${recordCode(held)} ${held.record.title}`
}

interface Named {
  readonly here: string
  readonly analyses: readonly IndexedAnalysis[]
  readonly decisions: readonly Decision[]
  readonly plans: readonly Transition[]
  nameOfScope(path: string): string
}

/** What a record is called, with its scope behind it when that is not the one it is read from; its id when it is gone. */
export function recordNames({ here, analyses, decisions, plans, nameOfScope }: Named) {
  const nameIn = (id: string, scope: string): string => {
    const lists = analyses.find((each) => each.scope === scope)
    const held = lists && recordById(lists, id)
    if (held) return numberedName(held)
    // Decisions and plans are looked up for the open scope alone; an id from elsewhere that is no
    // analysis record there is given back as it is.
    if (scope !== here) return id

    const decision = decisions.find((each) => each.id === id)
    if (decision) return `${formatAdrNumber(decision.number)} ${decision.title}`
    const plan = plans.find((each) => each.id === id)
    return plan ? `${transitionLabel(plan)} ${plan.title}` : id
  }
  // With "shop" open, asking for a record of "shop/web" puts that scope's name in brackets behind
  // it. Passing "shop/web" as `from` too leaves the brackets off.
  return (id: string, scope = here, from = here): string =>
    scope === from ? nameIn(id, scope) : `${nameIn(id, scope)} (${nameOfScope(scope)})`
}
