import { type ChosenDestination, sourceProvider } from '#renderer/shell/sources/sourceProvider.ts'

import { hostWay, type BootState } from '../start/bootState.ts'
import { takeWayIn } from './takeWayIn.ts'

/** Asks for a place to put a copy in, which may then become the open source. Nothing where no place can be asked for. */
export function chooseDestination(
  page: BootState,
): (() => Promise<ChosenDestination | undefined>) | undefined {
  const way = hostWay(page)
  const choose = way && sourceProvider(way.kind)?.destination
  if (!choose) return undefined
  return async () => {
    const chosen = await choose()
    if (!chosen) return undefined
    const { opening } = chosen
    return {
      ...chosen,
      async open(said) {
        await takeWayIn(page, way, async () => opening, { said })
        return page.openedBy?.opening === opening
      },
    }
  }
}
