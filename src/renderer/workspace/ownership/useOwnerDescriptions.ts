import { useEffect, useState } from 'react'

import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

interface Inputs {
  /** The open scope. */
  readonly scope: string
  readonly index: TreeIndex
  /** Whether the index has been read. */
  readonly answered: boolean
  readonly scopes: ScopeRepository
}

type Descriptions = ReadonlyMap<string, string>

const NONE: Descriptions = new Map()

/** What the scopes that define them say of the elements that the open scope only draws. */
export function useOwnerDescriptions({ scope, index, answered, scopes }: Inputs): Descriptions {
  const [descriptions, setDescriptions] = useState(NONE)

  useEffect(() => {
    if (!answered) return undefined
    const drawn = index.entries().filter(({ master, drawnIn }) => master !== scope && drawnIn.includes(scope))
    const byMaster = grouped(drawn, ({ master }) => (master === undefined ? [] : [master]))
    let isCurrent = true
    const reads = Array.from(byMaster, async ([path, entries]) => {
      // What cannot be read is simply not described.
      const kept = await readScope(scopes, path).catch(() => undefined)
      const ids = new Set(entries.map(({ id }) => id))
      return kept ? describedIn(kept.model.elements, ids) : []
    })
    void Promise.all(reads).then((described) => {
      const found = described.flat()
      if (isCurrent) setDescriptions(found.length > 0 ? new Map(found) : NONE)
    })
    return () => {
      isCurrent = false
    }
  }, [scope, index, answered, scopes])

  return descriptions
}

function describedIn(elements: readonly Element[], ids: ReadonlySet<string>): (readonly [string, string])[] {
  return elements.flatMap((element) =>
    ids.has(element.id) && !isStandIn(element) && element.description
      ? [[element.id, element.description] as const]
      : [],
  )
}
