import { useEffect, useState } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { given } from '#shared/given.ts'

import { boxOf, CARD, controlsNamed, isEmpty, isOutOfView, MENUS, sightOf } from './sightOf.ts'
import { everyLook } from './useLooked.ts'

/** The control that a step points at, as the person has it before them now. */
export interface GuidedControl {
  /** Where it is drawn, while it can be seen. */
  readonly box?: Rect
  /** A menu that belongs to something else lies over it. */
  readonly isCovered: boolean
  /** It is drawn, though perhaps under something. */
  readonly isThere: boolean
}

const NOT_THERE: GuidedControl = { isCovered: false, isThere: false }

/** How long after a press on the control a menu over it still counts as its own. */
const OWN_MENU_MS = 1500

/** Follows the first control that bears one of these names, and brings it into view once. */
export function useGuidedControl(names: readonly string[]): GuidedControl {
  const [control, setControl] = useState(NOT_THERE)
  const key = names.join(' ')
  useEffect(() => {
    if (key === '') return undefined
    const watched = watchedControl(key.split(' '))
    const look = () => {
      const now = watched.look()
      setControl((before) => (same(before, now) ? before : now))
    }
    look()
    const stop = everyLook(look)
    for (const press of PRESSES) window.addEventListener(press, watched.pressed, true)
    return () => {
      stop()
      for (const press of PRESSES) window.removeEventListener(press, watched.pressed, true)
    }
  }, [key])
  return control
}

export const PRESSES = ['pointerdown', 'keydown'] as const

function watchedControl(names: readonly string[]) {
  let last: Rect | undefined
  let wasSeen = false
  /** When the person last pressed the control, or something in the menu that it opened. */
  let pressedAt: number | undefined

  return {
    pressed({ isTrusted, target }: Event) {
      if (!isTrusted || !(target instanceof Element)) return
      const isOwn = controlsNamed(names).some((control) => control.contains(target))
      if (isOwn || (pressedAt !== undefined && target.closest(MENUS))) pressedAt = Date.now()
    },
    look(): GuidedControl {
      const controls = controlsNamed(names).map((control) => ({ control, sight: sightOf(control) }))
      const first = (sight: string) => controls.find((each) => each.sight === sight)?.control
      const [seen, under] = [first('seen'), first('covered')]
      const isThere = controls.some(({ control }) => !isEmpty(boxOf(control)))
      if (!under && pressedAt !== undefined && Date.now() - pressedAt > OWN_MENU_MS) pressedAt = undefined

      if (!seen && under) {
        const isOwnMenu = pressedAt !== undefined || isCardMenuOpen()
        if (isOwnMenu) last = boxOf(under)
        return given({ box: last, isCovered: !isOwnMenu, isThere })
      }
      if (seen && !wasSeen) {
        wasSeen = true
        bringIntoView(seen)
      }
      last = seen && boxOf(seen)
      return given({ box: last, isCovered: false, isThere })
    },
  }
}

function bringIntoView(control: Element) {
  const box = boxOf(control)
  const isCutOff = box.y < 0 || box.y + box.height > innerHeight || isOutOfView(control, box)
  if (isCutOff) control.scrollIntoView({ block: box.height > innerHeight / 2 ? 'start' : 'center' })
}

/** Over the card's own menu the control stays as it was. */
export const isCardMenuOpen = (): boolean =>
  document.querySelector(`${CARD} [aria-haspopup="menu"][aria-expanded="true"]`) !== null
