import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { placeOfView } from '#renderer/shell/places/arriveAt.ts'
import { given } from '#shared/given.ts'

export type PageOpeners = ReturnType<typeof usePageOpeners>

/** The ways from the views of the open scope to its pages and back. To any other page goes `moves.go`. */
export function usePageOpeners(scope: string, { indexed }: Pick<ModelSession, 'indexed'>) {
  const frame = useFrameStore()
  const { moves, services, tree } = useParts()
  const { go } = moves
  const { s, toasts } = services
  const door = (page: string) => (id: string) => go({ page, id }, { over: true })

  const openDocumentation = (id?: string) => {
    const { elements } = indexed()
    if (elements.size === 0) return toasts.notify(s('shell.noElements'), 'info')
    if (id === undefined) return go({ page: 'documentation' }, { over: true })
    const element = elements.get(id)
    const master = element && isStandIn(element) ? tree.index.lookup(id)?.master : undefined
    // What is told of an element is written where it is defined.
    return master === undefined || master === scope
      ? go({ page: 'document', id }, { over: true })
      : go({ scope: master, page: 'document', id })
  }

  return {
    /** Shows a view, and leaves the page that stands over it. What is read in the panel beside it goes on. */
    openView(id: string) {
      const view = indexed().diagrams.get(id)
      const { panel } = frame.get().place
      if (view) go({ ...placeOfView(scope, view), ...given({ panel }) })
    },
    openDocumentation,
    openPlan: door('plan'),
    openPlatformReport: door('platform'),
    openServiceReport: door('service'),
  }
}
