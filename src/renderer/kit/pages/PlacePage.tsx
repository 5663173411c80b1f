import './pageHosts.css'
import { type RefObject, useEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'

import { DraftArea, useDraftSurface } from '../drafts/DraftArea.tsx'
import { leaveWithDrafts } from '../drafts/leaveWithDrafts.ts'
import { claimKey, keyClaimed } from '../keys/keyClaims.ts'
import { modalUp } from '../keys/modalUp.ts'
import { usePageKeys } from '../keys/usePageKeys.ts'
import { leavesFieldFirst } from './leavesFieldFirst.ts'
import type { PageDialogProps } from './PageDialog.tsx'
import { usePlaceHost } from './placeHostContext.ts'

/** What takes Escape before the page does. */
const OVER_PAGES = ['dialog', 'alertdialog', 'menu', 'listbox'].map((role) => `[role="${role}"]`).join()

interface PlacePageProps extends PageDialogProps {
  host: HTMLElement
}

/** A page in the frame's main column. Of several the last opened shows; those under it keep their scroll and state. */
export function PlacePage({ host, onClose, className = '', children, ...given }: PlacePageProps) {
  const page = useRef<HTMLElement>(null)
  const surface = useDraftSurface()
  useFocusWhileOpen(page)

  usePageKeys('last', (press) => {
    if (press.key !== 'Escape' || keyClaimed(press) || surfaceUp() || page.current?.nextElementSibling) return
    claimKey(press)
    if (!leavesFieldFirst(press)) leaveWithDrafts(() => onClose?.(), { surface })
  })

  return createPortal(
    <section
      {...given}
      ref={page}
      role="region"
      tabIndex={-1}
      className={`kit-place kit-page ${className}`}
      data-place-page=""
    >
      <DraftArea surface={surface}>{children}</DraftArea>
    </section>,
    host,
  )
}

function surfaceUp(): boolean {
  return [...document.querySelectorAll(OVER_PAGES)].some((each) => !each.closest('[aria-hidden="true"]'))
}

/** Where the focus was before each page: a page that only held the place of another has gone by the time that one closes. */
const openers = new WeakMap<Element, Element | null>()

function useFocusWhileOpen(page: RefObject<HTMLElement | null>) {
  const [opener] = useState(() => document.activeElement)
  const scope = usePlaceHost()?.scope
  const [openedIn] = useState(() => scope?.())
  useEffect(() => {
    const here = page.current
    if (!here) return
    openers.set(here, opener)
    // A page that arrives under an open dialog would take the letters typed there.
    if (!here.contains(document.activeElement) && !modalUp()) here.focus({ preventScroll: true })

    return () => {
      // Elsewhere the press that opened the page means something else.
      if (scope?.() !== openedIn) return
      let before = opener
      while (before && !before.isConnected) before = openers.get(before) ?? null
      if (document.activeElement === document.body && before instanceof HTMLElement) {
        before.focus({ preventScroll: true })
      }
    }
  }, [page, opener, scope, openedIn])
}
