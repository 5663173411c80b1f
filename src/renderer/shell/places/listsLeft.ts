import { given } from '#shared/given.ts'
import { heldPlace } from '#shared/places/heldPlace.ts'
import { pageRow } from '#shared/places/pages.ts'
import type { Place } from '#shared/places/place.ts'
import { writePlace } from '#shared/places/placeAddress.ts'

/** Remembers how the lists of a window were looked at, for whoever closes one and opens it again. */
export function listsLeft() {
  /** By the address that names a list and says no more of it. */
  const left = new Map<string, Place>()

  return {
    /** To be called as the screen goes from one place to another. */
    leave(from: Place, to: Place): void {
      const list = listAt(from)
      if (list) left.set(bareAddress(list), list)
      // A list that is up may be let go with its tab, and would else come back as an earlier visit left it.
      if (listAt(to)) left.delete(bareAddress(to))
    },
    /** Whoever asks for more than a list by its name gets what they ask for, and so does who is there already. */
    takenUp(to: Place, from: Place): Place {
      const { place, asked, pointed } = heldPlace(to)
      const isThere = from.scope === place.scope && from.page === place.page
      if (isThere || asked || pointed) return to
      return left.get(writePlace(place)) ?? to
    },
  }
}

/** The list at a place as it is to be found again; nothing where there is none. */
export function listAt({ scope, page, tab, id, list }: Place): Place | undefined {
  // A building block is read on a page of its own, and its list is as it was before.
  const isList = pageRow(page).lists && !(page === 'blocks' && id !== undefined)
  if (!isList) return undefined
  // What is read of a check stands beside the list. Any other record lay over it, and would cover it again.
  return { scope, ...given({ page, tab, list, id: page === 'checks' ? id : undefined }) }
}

const bareAddress = ({ scope, page, tab }: Place) => writePlace({ scope, ...given({ page, tab }) })
