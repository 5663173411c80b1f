import type { CheckKey } from '../checks/checkCatalogue.ts'
import { isUnattributed } from '../findings/registerFindings.ts'
import { isWithinScope, ROOT_SCOPE } from '../kinds/scopePaths.ts'
import type { RegisterRecord } from './registerRecords.ts'
import type { RegisterRow } from './registerRows.ts'
import type { TechnologyRow } from './technologyRows.ts'

export interface RegisterSummary {
  readonly applications: number
  /** Kept in a scope of their own, below the organisation. */
  readonly keptInADomain: number
  readonly owned: number
  /** Owned by somebody who is no unit. */
  readonly ownerNamed: number
  readonly unowned: number
  readonly outside: number
  readonly definedTwice: number
  readonly unattributed: number
  readonly stale: number
}

export function registerSummary(rows: readonly RegisterRow[]): RegisterSummary {
  const count = countOf(rows)
  return {
    applications: rows.length,
    keptInADomain: count(({ master }) => master !== undefined && master !== ROOT_SCOPE),
    owned: count(({ owner }) => owner.kind !== 'none'),
    ownerNamed: count(({ owner }) => owner.kind === 'named'),
    unowned: count(({ owner }) => owner.kind === 'none'),
    outside: count(({ outside }) => outside === true),
    definedTwice: count(found('check.conflict')),
    unattributed: count(({ outside, owner }) =>
      isUnattributed({ outside, partyId: owner.kind === 'unit' ? owner.unitId : undefined }),
    ),
    stale: count(found('check.drift')),
  }
}

export interface TechnologySummary {
  readonly services: number
  readonly platforms: number
  readonly shared: number
  readonly offeredNotShared: number
  readonly unrealised: number
  readonly definedTwice: number
  readonly stale: number
}

export function technologySummary(rows: readonly TechnologyRow[]): TechnologySummary {
  const services = rows.filter(({ kind }) => kind === 'platformService')
  const [count, countServices] = [countOf(rows), countOf(services)]
  return {
    services: services.length,
    platforms: rows.length - services.length,
    shared: countServices(({ shared }) => shared === true),
    offeredNotShared: countServices(found('check.offeredNotShared')),
    unrealised: countServices(({ realisedBy }) => realisedBy.length === 0),
    definedTwice: count(found('check.conflict')),
    stale: count(found('check.drift')),
  }
}

/** The rows of a home: what is kept there or below, and what stands in there for something that nobody keeps. */
export function registerWithin<Row extends RegisterRecord>(
  rows: readonly Row[],
  home: string,
): readonly Row[] {
  if (home === ROOT_SCOPE) return rows
  return rows.filter(({ master, drawnIn }) =>
    (master === undefined ? drawnIn : [master]).some((path) => isWithinScope(path, home)),
  )
}

const countOf =
  <Row>(rows: readonly Row[]) =>
  (counts: (row: Row) => boolean) =>
    rows.filter(counts).length

const found =
  (check: CheckKey) =>
  ({ findings }: RegisterRecord) =>
    findings.some(({ key }) => key === check)
