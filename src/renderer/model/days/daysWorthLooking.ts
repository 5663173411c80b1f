import { byId } from '#shared/order.ts'

import type { StoredModel } from '../kinds/workingModel.ts'

/** A day on which something happens, and what. */
export interface DayWorth {
  readonly day: string
  readonly label: string
}

export interface DaySayings {
  plan(title: string, milestone: string): string
  phase(phase: string, element: string): string
  board(view: string): string
}

type DatedModel = Pick<StoredModel, 'diagrams' | 'elements' | 'transitions'>

const OFFERED = 12

/** The days nearest to today on which something happens, those to come before those gone by. */
export function daysWorthLooking(
  models: readonly DatedModel[],
  today: string,
  says: DaySayings,
): readonly DayWorth[] {
  const worth = models.flatMap((model) => worthIn(model, says)).filter(({ day }) => day && day !== today)
  const happenings = new Map(worth.map((one) => [`${one.day} ${one.label}`, one]))
  const inOrder = [...happenings.values()].toSorted((one, other) => byId(one.day, other.day))
  const coming = inOrder.filter(({ day }) => day > today)
  const past = inOrder.filter(({ day }) => day < today).toReversed()
  const offered = new Set([...coming, ...past].slice(0, OFFERED))
  return inOrder.filter((each) => offered.has(each))
}

function worthIn(
  { transitions = [], elements, diagrams }: DatedModel,
  says: DaySayings,
): readonly DayWorth[] {
  return [
    ...transitions.flatMap(({ title, milestones }) =>
      milestones.map(({ date, name }) => ({ day: date ?? '', label: says.plan(title, name) })),
    ),
    ...elements.flatMap(({ name, lifecycleDates = {} }) =>
      Object.entries(lifecycleDates).map(([phase, day]) => ({ day, label: says.phase(phase, name) })),
    ),
    ...diagrams.flatMap(({ name, asOf }) => (asOf ? [{ day: asOf, label: says.board(name) }] : [])),
  ]
}
