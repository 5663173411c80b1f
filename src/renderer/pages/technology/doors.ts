import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { cardAt } from './cards.ts'

/** The ways from the cards of a landscape to what tells more of them. A way that leads nowhere is absent. */
export function useDoors() {
  const { moves, tree } = useParts()
  const { indexed, model } = useScopeSession()
  const here = useScopeUp()
  const isHeld = (id: string) => indexed().elements.has(id)

  /** The record of what another scope keeps. */
  function elsewhere(id: string): (() => void) | undefined {
    const { master = here } = tree.index.lookup(id) ?? {}
    return master === here ? undefined : () => moves.go({ scope: master, page: 'element', id })
  }
  function containers(id: string): (() => void) | undefined {
    const inside = model.diagrams.find(
      ({ kind, applicationElementId }) => kind === 'container' && applicationElementId === id,
    )
    return inside ? () => moves.go({ page: 'board', id: inside.id }) : elsewhere(id)
  }
  /** What would happen if it went. */
  function report(card: string): (() => void) | undefined {
    const { kind, id } = cardAt(card)
    const page = kind === 'service' || kind === 'platform' ? kind : undefined
    return page && isHeld(id) ? () => moves.go({ page, id }, { over: true }) : undefined
  }
  return {
    elsewhere,
    containers,
    report,
    open: (card: string) =>
      (cardAt(card).kind === 'application' ? containers(cardAt(card).id) : report(card))?.(),
  }
}
