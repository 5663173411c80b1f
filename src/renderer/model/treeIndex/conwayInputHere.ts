import { isStandIn } from '../elements/standIns.ts'
import type { Relation, RelationType } from '../kinds/relation.ts'
import { isWithinScope } from '../kinds/scopePaths.ts'
import { type ConwayApplication, conwayApplication } from '../organisation/conwayApplications.ts'
import type { ConwayInput } from '../organisation/conwayOwners.ts'
import { organisationOn } from '../organisation/organisationOn.ts'
import { unitsBelow } from '../organisation/units.ts'
import type { IndexedModel } from '../repositories/indexedModel.ts'
import type { OrganisationAt } from './organisationAt.ts'
import type { TreeIndex } from './treeIndex.ts'
import type { UnitViews } from './unitViewsHere.ts'

/** What the Conway map of a scope shows: the applications kept in it and below, and those that its units own. */
export function conwayInputHere(
  index: TreeIndex,
  scope: string,
  model: IndexedModel,
  here: Pick<UnitViews, 'at' | 'includes'>,
  day?: string,
): ConwayInput {
  const owners = ownersShown(here, day)
  const seen = seenFrom(index, scope, model)
  const shown = seen.applications.filter(
    ({ keptIn, application }) => isWithinScope(keptIn, scope) || isOwnedBy(owners, application),
  )
  return inputOf(seen, here.at, shown, seen.rowsAt(idsOf(shown), 'flow'))
}

/** The units whose applications a scope shows, wherever these are kept. */
export function ownersShown(
  { at, includes }: Pick<UnitViews, 'at' | 'includes'>,
  day?: string,
): ReadonlySet<string> {
  const { units } = day === undefined ? at.organisation : organisationOn(at.organisation, day)
  const included = units.filter(includes).map(({ id }) => id)
  return new Set([...included, ...included.flatMap((id) => unitsBelow(units, id))])
}

/** The applications of some units, and all with which these exchange data. */
export function conwayInputAround(
  index: TreeIndex,
  scope: string,
  model: IndexedModel,
  at: OrganisationAt,
  unitIds: ReadonlySet<string>,
): ConwayInput {
  const seen = seenFrom(index, scope, model)
  const owned = seen.applications.filter(({ application }) => isOwnedBy(unitIds, application))
  const flows = seen.rowsAt(idsOf(owned), 'flow')
  const ends = new Set(flows.flatMap(({ sourceId, targetId }) => [sourceId, targetId]))
  const partners = seen.applications.filter(
    ({ application }) => ends.has(application.id) && !isOwnedBy(unitIds, application),
  )
  return inputOf(seen, at, [...owned, ...partners], flows)
}

function inputOf(
  { applications, rowsAt }: Seen,
  { organisation, owns }: OrganisationAt,
  shown: readonly SeenApplication[],
  flows: readonly Relation[],
): ConwayInput {
  const { units, moves, unitTypes } = organisation
  return {
    units,
    ...(moves && { moves }),
    unitTypes,
    applications: shown.map(({ application }) => application),
    flows,
    interactions: rowsAt(
      units.map(({ id }) => id),
      'interacts',
    ),
    owns,
    ...(shown.length < applications.length && {
      everywhere: {
        applications: applications.map(({ application }) => application),
        flows: rowsAt(idsOf(applications), 'flow'),
      },
    }),
  }
}

interface SeenApplication {
  readonly keptIn: string
  readonly application: ConwayApplication
}

interface Seen {
  readonly applications: readonly SeenApplication[]
  /** The relations of a type with one of these ends. */
  rowsAt(ends: readonly string[], type: RelationType): readonly Relation[]
}

const idsOf = (seen: readonly SeenApplication[]) => seen.map(({ application }) => application.id)

const isOwnedBy = (unitIds: ReadonlySet<string>, { partyId }: ConwayApplication) =>
  partyId !== undefined && unitIds.has(partyId)

/** The whole organisation, of which the open scope's model tells its own part. */
function seenFrom(index: TreeIndex, scope: string, { elements, relations }: IndexedModel): Seen {
  const own = elements.filter((element) => element.kind === 'application' && !isStandIn(element))
  const ownIds = new Set(own.map(({ id }) => id))
  const elsewhere = index
    .register()
    .flatMap((entry) =>
      entry.master === undefined || entry.master === scope || ownIds.has(entry.id)
        ? []
        : [{ keptIn: entry.master, application: conwayApplication(entry) }],
    )
  return {
    applications: [
      ...own.map((element) => ({ keptIn: scope, application: conwayApplication(element) })),
      ...elsewhere,
    ],
    rowsAt(ends, type) {
      const wanted = new Set(ends)
      // By id: a relation is met at both of its ends, and the open scope's own speaks first.
      const rows = new Map<string, Relation>()
      const take = (row: Relation) => {
        if (row.type === type && !rows.has(row.id)) rows.set(row.id, row)
      }
      for (const row of relations) {
        if (wanted.has(row.sourceId) || wanted.has(row.targetId)) take(row)
      }
      for (const id of ends) {
        for (const row of index.rowsOf(id)) if (row.scope !== scope) take(row.relation)
      }
      return [...rows.values()]
    },
  }
}
