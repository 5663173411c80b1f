import { holdersAt, type Position, positionKey } from '../kinds/holders.ts'
import type { Organisation } from '../kinds/organisation.ts'
import { readOnceADay } from '../kinds/remembered.ts'
import { isDay } from '../kinds/storedDays.ts'
import { cycleFrom, strongComponents } from './cycles.ts'
import { managerGraph } from './managerGraph.ts'
import { organisationOn } from './organisationOn.ts'
import { everyLineOn, personalSolid, type ReportingLine, solidLines } from './reportingLines.ts'
import { linesSaid } from './saidLines.ts'

/** Positions of which each is managed by the next, and the last by the first. */
export type ReportingLoop = readonly Position[]

export type ReportingFinding =
  /** With the first day on which the loop is there. */
  | { readonly kind: 'loop'; readonly chain: ReportingLoop; readonly day: string }
  | { readonly kind: 'dangling' | 'ambiguous' | 'vacant'; readonly line: ReportingLine }

export const reportingLoops = readOnceADay((organisation: Organisation, day): readonly ReportingLoop[] => {
  const laid = organisationOn(organisation, day)
  if (solidLines(laid, day).size + personalSolid(laid, day).size === 0) return []

  const { positions, next, reporting } = managerGraph(laid, day)
  const looping = strongComponents(next).filter(
    (component) => component.length > 1 || component.some((key) => next.get(key)?.includes(key)),
  )
  if (looping.length === 0) return []

  // A loop is told from where somebody drew a line, since that is what can be changed.
  const componentOf = new Map(looping.flatMap((component) => component.map((key) => [key, component])))
  const starts = new Map<readonly string[], string>()
  for (const key of positions.keys()) {
    const component = componentOf.get(key)
    if (component && reporting.has(key) && !starts.has(component)) starts.set(component, key)
  }
  return looping.map((component) =>
    cycleFrom(starts.get(component) ?? component[0]!, next, component).map((key) => positions.get(key)!),
  )
})

/** The same for a loop wherever it is told from. */
export function chainKey(chain: ReportingLoop): string {
  const keys = chain.map(({ unitId, roleId, person }) => positionKey(unitId, roleId, person))
  const lowest = keys.reduce((low, key, at) => (key < keys[low]! ? at : low), 0)
  return JSON.stringify([...keys.slice(lowest), ...keys.slice(0, lowest)])
}

/** The loops of the day and of all that is said for later, and the lines of the day that reach nobody. */
export function reportingFindings(organisation: Organisation, day: string): ReportingFinding[] {
  const met = new Set<string>()
  const loops = daysFrom(organisation, day).flatMap((each) =>
    reportingLoops(organisation, each).flatMap((chain): ReportingFinding[] => {
      const key = chainKey(chain)
      if (met.has(key)) return []
      met.add(key)
      return [{ kind: 'loop', chain, day: each }]
    }),
  )
  const { assignments } = organisation
  const missing = everyLineOn(organisation, day).flatMap((line): ReportingFinding[] => {
    if (line.state === 'dangling' || line.state === 'ambiguous') return [{ kind: line.state, line }]
    const isVacant = line.state === 'lands' && holdersAt(assignments, line.to, day).length === 0
    return isVacant ? [{ kind: 'vacant', line }] : []
  })
  return [...loops, ...missing]
}

/** The day, and every later one on which a line or a move begins. */
function daysFrom({ units, unitTypes, roles, assignments, moves = [] }: Organisation, day: string): string[] {
  const said = [...roles, ...unitTypes.flatMap(({ slots }) => slots)]
  const holding = assignments.filter(({ reportsTo = [] }) => reportsTo.length > 0)
  const begins = [
    ...said.flatMap(({ reportsTo }) => linesSaid(reportsTo)).map(({ from }) => from),
    ...units.flatMap(({ reportingLines = [] }) => reportingLines.map(({ from }) => from)),
    ...holding.flatMap(({ from, reportsTo = [] }) => [from, ...reportsTo.map((line) => line.from)]),
    ...moves.map(({ on }) => on),
  ]
  const later = new Set(begins.filter((each) => each !== undefined && each > day && isDay(each)))
  return [day, ...[...later].filter((each) => each !== undefined).toSorted()]
}
