import type { ScopeNode } from '#renderer/model/repositories/repositories.ts'
import { FILED_AS, isPracticeScope } from '#shared/protocol/serverRules.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** Shows a person that their practice scope is theirs alone. A node in which nothing changes is answered itself. */
export function named(node: ScopeNode, s: Translate): ScopeNode {
  const children = node.children.map((child) => named(child, s))
  const isSame = children.every((child, at) => child === node.children[at])
  const shown = isSame ? node : { ...node, children }
  if (node.address.includes('/') || !isPracticeScope(node.address)) return shown
  const name =
    node.name === FILED_AS ? s('hosted.practice.name') : `${node.name} · ${s('hosted.practice.onlyYou')}`
  return { ...shown, name }
}
