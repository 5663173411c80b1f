import type { IndexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** The records of the scope that keeps an element; nothing while they are not read. */
export function useKeeperModel(): (elementId: string) => Pick<IndexedModel, 'elements'> | undefined {
  const { model } = useScopeSession()
  const { index, models } = useParts().tree
  const here = useScopeUp()
  return (id) => {
    const { master = here } = index.lookup(id) ?? {}
    return master === here ? model : models.find(({ path }) => path === master)?.model
  }
}
