import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { given } from '#shared/given.ts'

import type { ModelSession } from './modelSession/modelSession.ts'

/** Opens the text about an element of the open scope, at a field of it, or without one the documentation of the scope. */
export function useOpenDocumentation({
  indexed,
}: Pick<ModelSession, 'indexed'>): (id?: string, field?: string) => void {
  const scope = useScopeUp()
  const { moves, services, tree } = useParts()
  const { go } = moves
  const { s, toasts } = services
  return (id, field) => {
    const { elements } = indexed()
    if (elements.size === 0) return toasts.notify(s('shell.noElements'), 'info')
    if (id === undefined) return go({ page: 'documentation' }, { over: true })
    const element = elements.get(id)
    const master = element && isStandIn(element) ? tree.index.lookup(id)?.master : undefined
    // What is told of an element is written where it is defined.
    const page = { page: 'document', id, ...given({ field }) }
    return master === undefined || master === scope
      ? go(page, { over: true })
      : go({ scope: master, ...page })
  }
}
