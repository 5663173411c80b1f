import { type Destination, sourceDestination } from '#renderer/shell/sources/sourceProvider.ts'

import { hostWay, type PageState } from '../start/bootState.ts'
import { takeWayIn } from './takeWayIn.ts'

/** Asks for a place to put a copy in; the copy then becomes the open source. Nothing where no place can be asked for. */
export function chooseDestination(page: PageState): (() => Promise<Destination | undefined>) | undefined {
  const way = hostWay(page)
  const choose = way && sourceDestination(way.kind)
  if (!choose) return undefined
  return async () => {
    const chosen = await choose()
    if (!chosen) return undefined
    return {
      ...chosen,
      async place(scopes, people) {
        await chosen.place(scopes, people)
        await takeWayIn(page, way, async () => chosen.opening)
      },
    }
  }
}
