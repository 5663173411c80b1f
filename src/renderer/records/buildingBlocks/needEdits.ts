import type { BlockLevel } from '#renderer/model/kinds/buildingBlock.ts'

import type { BlockChange } from './blockWrites.ts'

/** Says how much a usage context needs of a capability; nothing changes where one of them has gone. */
export function needSet(context: string, capability: string, level: BlockLevel): BlockChange {
  return ({ capabilities = [], contexts = [] }) => {
    if (!capabilities.some(({ id }) => id === capability)) return {}
    if (!contexts.some(({ id }) => id === context)) return {}
    return {
      contexts: contexts.map((each) => {
        if (each.id !== context) return each
        const needs = new Map(Object.entries(each.needs))
        needs.delete(capability)
        if (level > 0) needs.set(capability, level)
        return { ...each, needs: Object.fromEntries(needs) }
      }),
    }
  }
}
