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
  const happenings = new Map<string, Set<string>>()
  for (const { day, label } of models.flatMap((model) => worthIn(model, says))) {
    if (day && day !== today) happenings.set(day, (happenings.get(day) ?? new Set()).add(label))
  }
  const inOrder = [...happenings]
    .map(([day, labels]) => ({ day, label: inShort([...labels]) }))
    .toSorted((one, other) => byId(one.day, other.day))
  const coming = inOrder.filter(({ day }) => day > today)
  const past = inOrder.filter(({ day }) => day < today).toReversed()
  const offered = new Set([...coming, ...past].slice(0, OFFERED))
  return inOrder.filter((each) => offered.has(each))
}

/** A whole landscape may go live on one day. */
function inShort([first = '', ...more]: readonly string[]): string {
  return more.length > 0 ? `${first} +${more.length}` : first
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
