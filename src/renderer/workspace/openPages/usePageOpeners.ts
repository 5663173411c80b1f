import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useOpenDocumentation } from '#renderer/session/useOpenDocumentation.ts'
import { useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { placeOfView } from '#renderer/shell/places/arriveAt.ts'
import { given } from '#shared/given.ts'

export type PageOpeners = ReturnType<typeof usePageOpeners>

/** The ways from the views of the open scope to its pages and back. To any other page goes `moves.go`. */
export function usePageOpeners(scope: string, { indexed }: Pick<ModelSession, 'indexed'>) {
  const frame = useFrameStore()
  const { go } = useParts().moves
  const door = (page: string) => (id: string) => go({ page, id }, { over: true })

  return {
    /** Shows a view, and leaves the page that stands over it. What is read in the panel beside it goes on. */
    openView(id: string) {
      const view = indexed().diagrams.get(id)
      const { panel } = frame.get().place
      if (view) go({ ...placeOfView(scope, view), ...given({ panel }) })
    },
    openDocumentation: useOpenDocumentation({ indexed }),
    openPlan: door('plan'),
    openPlatformReport: door('platform'),
    openServiceReport: door('service'),
  }
}
