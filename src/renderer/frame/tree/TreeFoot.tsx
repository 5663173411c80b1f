/*
 * Draws the list under the tree with the places that belong to no single scope, behind a button
 * that folds it. The caller owns the fold and passes `folded` and `toggle`. Each place leads to
 * its page at the root scope through `go`, and may list further pages under it.
 */
import type { Ref } from 'react'

import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { PlaceEntry } from '#renderer/shell/places/placeTables.ts'
import type { Place } from '#shared/places/place.ts'

import { showsPlace } from './showsPlace.ts'

export interface PlaceFact {
  /**
   * Stands small beside the label of the place.
   */
  readonly count: string
  /**
   * The same fact in full, shown as the title of the button.
   */
  readonly words: string
}

interface TreeFootProps {
  /**
   * Sits on the list and not on the button above it, so it is empty while the list is folded.
   */
  readonly ref: Ref<HTMLDivElement>
  /** The page that is up. */
  readonly page: string | undefined
  readonly places: readonly PlaceEntry[]
  readonly go: (place: Place) => void
  readonly placeFact: ((page: string) => PlaceFact | undefined) | undefined
  readonly folded: boolean
  readonly toggle: () => void
}

/** The places that span the whole organisation. */
export function TreeFoot({ ref, places, folded, toggle, ...given }: TreeFootProps) {
  const { t } = useStrings()
  // Without places the fold button goes too, as it would open nothing.
  if (places.length === 0) return null
  return (
    <div className="kit-tree__foot">
      <button type="button" className="kit-tree__across" aria-expanded={!folded} onClick={toggle}>
        <CaretIcon />
        {t('frame.acrossOrganisation')}
      </button>
      {!folded && (
        <div ref={ref}>
          {places.map((place) => (
            <FootPlace key={place.page} place={place} {...given} />
          ))}
        </div>
      )}
    </div>
  )
}

type FootPlaceProps = Pick<TreeFootProps, 'go' | 'page' | 'placeFact'> & { readonly place: PlaceEntry }

function FootPlace({ place, page, go, placeFact }: FootPlaceProps) {
  const { t } = useStrings()
  const fact = placeFact?.(place.page)
  // Also true on the further pages that the entry names in `also`, not only on its own.
  const current = showsPlace(place, page)
  // An inner entry with a tab is never marked as current, since `page` does not tell which tab is
  // up. Its `tab` is added to the place only when there is one.
  return (
    <>
      <button
        type="button"
        className="kit-tree__place"
        aria-current={current ? 'page' : undefined}
        title={fact?.words}
        data-guide={`shell.place.${place.page}`}
        onClick={() => go({ scope: ROOT_SCOPE, page: place.page })}
      >
        {t(place.label)}
        {fact && <small>{fact.count}</small>}
      </button>
      {place.within && (
        <div className="kit-tree__within">
          {place.within.map(({ label, page: inner, tab }) => (
            <button
              key={label}
              type="button"
              aria-current={!tab && inner === page ? 'page' : undefined}
              onClick={() => go({ scope: ROOT_SCOPE, page: inner, ...(tab && { tab }) })}
            >
              {t(label)}
            </button>
          ))}
        </div>
      )}
    </>
  )
}
