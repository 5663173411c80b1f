import { isServable, typeLinkOf } from '#renderer/model/organisation/servedScopes.ts'
import { servingUnits } from '#renderer/model/organisation/servingUnits.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { filedInBy } from '#renderer/model/treeIndex/serveScopeBy.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import type { AgentWindow } from '../session/toolView.ts'
import { treeSeen, type TreeSeen } from './treeSeen.ts'

const NOTHING_OPEN = { open: null, hint: 'nothing is open; app.open opens a scope' }

export function scopesList(_args: object, window: AgentWindow): AgentAnswer {
  const seen = treeSeen(window)
  const { scopes, open } = seen
  const servingOf = servingIn(seen)
  return json({
    ...(open === undefined ? NOTHING_OPEN : { open }),
    scopes: scopes.map((scope) => {
      const { path, name, kind, unitTypeId, diagrams } = scope
      const isOpen = path === open
      const views = isOpen ? window.session?.indexed().diagrams.size : diagrams
      return { path, name, kind, unitTypeId, views, ...servingOf(scope), open: isOpen }
    }),
  })
}

/** Which units serve a scope today, and how that fits the type that the scope says. */
function servingIn({ index, today }: TreeSeen) {
  const organisation = index.organisation()
  const { units, unitTypes } = organisation
  const names = new Map(unitTypes.map(({ id, name }) => [id, name]))
  const nameOf = (id: string | undefined) => (id === undefined ? undefined : names.get(id))
  const filedIn = filedInBy(index)

  return ({ path, unitTypeId }: ScopeSummary): object => {
    const unitType = nameOf(unitTypeId)
    if (!isServable(path) || units.length + unitTypes.length === 0) return { unitType }
    const serving = servingUnits(organisation, path, today, filedIn).units
    const types = serving.flatMap((unit) => unit.unitTypeId ?? [])
    return {
      unitType,
      servedBy: serving.map((unit) => ({
        id: unit.id,
        name: unit.name,
        unitTypeId: unit.unitTypeId,
        unitType: nameOf(unit.unitTypeId),
      })),
      typeLink: typeLinkOf(given({ unitTypeId }), types, (id) => names.has(id)),
    }
  }
}
