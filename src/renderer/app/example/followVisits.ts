import { readPlace } from '#shared/places/placeAddress.ts'

import { type BootState, report } from '../start/bootState.ts'
import { landingAtPlace } from '../start/landingAtPlace.ts'
import { mayLeave } from '../waysIn/mayLeave.ts'
import { enterExample } from './enterExample.ts'
import { exampleInAddress } from './exampleAddress.ts'
import { returnFromVisit } from './leaveExample.ts'

/**
 * Going back out of a visit leaves it, and going forward into it enters it again. The app that is up does not hear
 * of such a move: its source knows nothing of the places on the other side. While the page starts, it opens by itself
 * what the address names.
 */
export function followVisits(page: BootState, started: Promise<unknown>): () => void {
  let stoodOn: number | undefined
  let isFollowing = false
  let isReturning = false
  const { navigation } = window as Partial<Pick<Window, 'navigation'>>
  navigation?.addEventListener('currententrychange', ({ from }) => {
    if (!isFollowing) stoodOn = from.index
  })

  const heard = (event: Event) => {
    if (!isReturning && !isFollowing && !isAcross(page)) return
    event.stopImmediatePropagation()
    if (event.type === 'popstate' && isReturning) isReturning = false
    else if (!isFollowing) void follow()
  }
  window.addEventListener('popstate', heard)
  window.addEventListener('hashchange', heard)
  return () => {
    window.removeEventListener('popstate', heard)
    window.removeEventListener('hashchange', heard)
  }

  async function follow(): Promise<void> {
    isFollowing = true
    try {
      await started
      // The window may have moved on while the other side was opening.
      for (let before: unknown = page; isAcross(page) && before !== page.visit;) {
        if (!(await mayLeave())) return takeBack()
        before = page.visit
        await cross(page)
      }
    } finally {
      isFollowing = false
    }
  }

  /** The person keeps to their work: the window returns to the entry that the screen still shows. */
  function takeBack(): void {
    const now = navigation?.currentEntry?.index
    if (stoodOn === undefined || now === undefined || now === stoodOn) return
    isReturning = true
    history.go(stoodOn - now)
  }
}

/** Whether the address is on the other side of a visit than the screen. */
function isAcross({ visit, examples }: BootState): boolean {
  const key = exampleInAddress()
  if (visit) return key === undefined
  return examples?.offers.some((offer) => offer.key === key) ?? false
}

async function cross(page: BootState): Promise<void> {
  const key = exampleInAddress()
  const offer = page.examples?.offers.find((each) => each.key === key)
  if (!offer) return returnFromVisit(page, 'here')
  try {
    await enterExample(page, offer)
    const place = readPlace(location.hash)
    page.render(place && (await landingAtPlace(page, place)))
  } catch (cause) {
    report(page, 'error', 'source', 'the example was not opened again', cause)
    page.render({}, { cause, key: 'example.notOpened' })
  }
}
