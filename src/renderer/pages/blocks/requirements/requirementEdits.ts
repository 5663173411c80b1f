import { withoutCapability } from '#renderer/model/buildingBlocks/blockFields.ts'
import type { BlockChange } from '#renderer/records/buildingBlocks/blockWrites.ts'

export function mustSet(capability: string, isMust: boolean): BlockChange {
  return ({ capabilities = [] }) => ({
    capabilities: capabilities.map((each) => {
      if (each.id !== capability) return each
      const { must: _must, ...rest } = each
      return isMust ? { ...rest, must: true } : rest
    }),
  })
}

/** Its chapter stays in the document, and what scopes rated stays with them. */
export function capabilityRemoved(capability: string): BlockChange {
  return ({ capabilities = [], contexts }) => ({
    capabilities: capabilities.filter(({ id }) => id !== capability),
    ...(contexts && { contexts: withoutCapability(contexts, capability) }),
  })
}

export function contextRemoved(context: string): BlockChange {
  return ({ contexts = [] }) => ({ contexts: contexts.filter(({ id }) => id !== context) })
}
