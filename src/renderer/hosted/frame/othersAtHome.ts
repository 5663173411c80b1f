/*
 * Keeps at most one watch, on the scope whose names were last asked for, and answers each drawing
 * at once with the names known so far. When a different list comes in, the watch stores it and
 * tells `page.moved`, so the next drawing picks it up. A timer asks again while that home is still
 * on the screen, and ends the watch once it is not.
 */
import { same } from '#renderer/model/lists/sameData.ts'
import type { SourceFrame } from '#renderer/shell/sources/sourceScreens.ts'

import type { HostedInside } from '../source/hostedInside.ts'
import type { HostedPage } from '../source/hostedPage.ts'

const ASKED_EVERY_MS = 20_000
const NOBODY: readonly string[] = []

interface Watch {
  readonly inside: HostedInside
  readonly scope: string
  names: readonly string[]
  stop(): void
}

/** Names those who have a scope open of which the home is on the screen here. The names come with a later drawing. */
export function othersAtHome(page: HostedPage): NonNullable<SourceFrame['alsoHere']> {
  let watch: Watch | undefined

  function watched(inside: HostedInside, scope: string): Watch {
    const next: Watch = { inside, scope, names: NOBODY, stop() {} }
    const others = inside.session.whoElseAt(scope, (names) => {
      // Names for a watch that has since been replaced are dropped, and an equal list causes no
      // new drawing.
      if (watch !== next || same(next.names, names)) return
      next.names = names
      page.moved.tell()
    })
    const isUp = () => {
      const { open, home } = page.drawn()?.screen ?? {}
      return page.current.connected() === inside && !open && home?.path === scope
    }
    // Nobody reports that the home has left the screen, so each tick checks for itself.
    const asking = setInterval(() => (isUp() ? others.ask() : stop()), ASKED_EVERY_MS)
    const stop = () => {
      clearInterval(asking)
      others.stop()
      if (watch === next) watch = undefined
    }
    next.stop = stop
    return next
  }

  return (scope) => {
    const inside = page.current.connected()
    if (watch && (watch.inside !== inside || watch.scope !== scope)) watch.stop()
    if (!inside) return NOBODY
    watch ??= watched(inside, scope)
    return watch.names
  }
}
