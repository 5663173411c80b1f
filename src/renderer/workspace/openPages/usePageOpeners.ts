import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useOpenDocumentation } from '#renderer/session/useOpenDocumentation.ts'
import { useOpenView } from '#renderer/session/useOpenView.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

export type PageOpeners = ReturnType<typeof usePageOpeners>

/** The ways from the views of the open scope to its pages and back. To any other page goes `moves.go`. */
export function usePageOpeners(session: Pick<ModelSession, 'indexed'>) {
  const { go } = useParts().moves
  const door = (page: string) => (id: string) => go({ page, id }, { over: true })

  return {
    openView: useOpenView(session),
    openDocumentation: useOpenDocumentation(session),
    openPlan: door('plan'),
    openPlatformReport: door('platform'),
    openServiceReport: door('service'),
  }
}
