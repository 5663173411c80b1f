import type { Finding } from '../checks/finding.ts'
import { asNamed, type Canonical } from '../kinds/holders.ts'
import { type ChartUnit, everyUnit, holdersOf, type OrgChart, vacanciesIn } from './chartReading.ts'

/** How many levels of a chart a person can ask for, beside all. */
export const CHART_LEVELS = [1, 2, 3] as const

export type ChartLevel = (typeof CHART_LEVELS)[number] | 'all'

/** More units than these open with two levels. */
const SHOWN_WHOLE = 40

/** How many findings are told at each unit. */
export type FindingCounts = ReadonlyMap<string, number>

const holdsUnits = ({ children }: ChartUnit) => children.length > 0

/** The units to fold so that this many levels show. */
export function foldedAtLevel({ roots }: OrgChart, level: ChartLevel): ReadonlySet<string> {
  if (level === 'all') return new Set()
  const above = unitsAt(roots, level - 1)
  return new Set(
    everyUnit(above)
      .filter(holdsUnits)
      .map(({ id }) => id),
  )
}

export function foldedOnFirstOpen(chart: OrgChart): ReadonlySet<string> {
  return foldedAtLevel(chart, chart.units > SHOWN_WHOLE ? 2 : 'all')
}

/** The level that folds amount to; nothing where they are a person’s own. */
export function levelOfFolds({ roots }: OrgChart, folded: ReadonlySet<string>): ChartLevel | undefined {
  const isFolded = ({ id }: ChartUnit) => folded.has(id)
  if (!everyUnit(roots).some((unit) => holdsUnits(unit) && isFolded(unit))) return 'all'
  return CHART_LEVELS.toReversed().find((level) => {
    const shows = Array.from({ length: level - 1 }, (_, depth) => unitsAt(roots, depth)).flat()
    const isOpenAbove = !shows.some((unit) => holdsUnits(unit) && isFolded(unit))
    return (
      isOpenAbove &&
      unitsAt(roots, level - 1)
        .filter(holdsUnits)
        .every(isFolded)
    )
  })
}

function unitsAt(roots: readonly ChartUnit[], depth: number): readonly ChartUnit[] {
  return depth === 0
    ? roots
    : unitsAt(
        roots.flatMap(({ children }) => children),
        depth - 1,
      )
}

/** What a folded unit hides. */
export function rollUp({ children }: ChartUnit): { readonly units: number; readonly vacant: number } {
  return { units: everyUnit(children).length, vacant: vacanciesIn(children) }
}

type Told = Pick<Finding, 'fields' | 'id' | 'key' | 'person'>

/** The unit that a finding is about; nothing for one about a person. */
export function unitOfFinding({ key, id, fields = [], person }: Told): string | undefined {
  if (person !== undefined) return undefined
  // It names the function that the unit answers for, and then the unit.
  return key === 'check.unitNotServing' ? fields[0] : id
}

/** What is found about a person counts at the first unit that holds them. */
export function findingsByUnit(
  { roots }: OrgChart,
  findings: readonly Told[],
  canonical: Canonical = asNamed,
): FindingCounts {
  const units = everyUnit(roots)
  const drawn = new Set(units.map(({ id }) => id))
  const holding = new Map<string, string>()
  for (const unit of units) {
    for (const { person } of holdersOf(unit)) if (!holding.has(person)) holding.set(person, unit.id)
  }

  const counts = new Map<string, number>()
  for (const finding of findings) {
    const { person } = finding
    const at = person === undefined ? unitOfFinding(finding) : holding.get(canonical(person))
    if (at !== undefined && drawn.has(at)) counts.set(at, (counts.get(at) ?? 0) + 1)
  }
  return counts
}
