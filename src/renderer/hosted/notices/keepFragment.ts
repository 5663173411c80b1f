import { recordIn } from '#shared/files/jsonRecord.ts'

const KEPT_FRAGMENT_KEY = 'tolmar-kept-fragment'

type PageWindow = Pick<Window, 'history' | 'location' | 'sessionStorage'>

const addressOf = ({ location }: PageWindow) => location.pathname + location.search

/** Keeps the page's place over a sign-in: the server that leads back here never hears what stands after the “#”. */
export function keepFragment(page: PageWindow, hash = page.location.hash): void {
  if (hash.length <= 1) return
  try {
    page.sessionStorage.setItem(KEPT_FRAGMENT_KEY, JSON.stringify({ at: addressOf(page), hash }))
  } catch {
    // The person comes back to the start of the organisation.
  }
}

/** Puts the place back when the page starts, before it is read. */
export function restoreKeptFragment(page: PageWindow): void {
  const { at, hash } = recordIn(takenFrom(page)) ?? {}
  if (typeof hash !== 'string' || at !== addressOf(page) || page.location.hash.length > 1) return
  // Only the place: whatever else stands there must not become another address.
  page.history.replaceState(page.history.state, '', `${addressOf(page)}#${hash.replace(/^#/, '')}`)
}

function takenFrom(page: PageWindow): string | undefined {
  try {
    // A browser that keeps nothing for the page refuses the storage itself.
    const { sessionStorage } = page
    const kept = sessionStorage.getItem(KEPT_FRAGMENT_KEY)
    sessionStorage.removeItem(KEPT_FRAGMENT_KEY)
    return kept ?? undefined
  } catch {
    return undefined
  }
}
