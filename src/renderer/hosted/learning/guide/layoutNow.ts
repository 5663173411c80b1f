import type { Point, Rect, Size } from '#renderer/geometry/rectangles.ts'
import { given } from '#shared/given.ts'

import { QUESTION } from './modalPage.ts'
import { boxOf, CARD, GUIDES_OWN, isEmpty } from './sightOf.ts'
import { isCardMenuOpen } from './useGuidedControl.ts'

/** Where things stand in the window, as the card has to give way to them. */
export interface Layout {
  readonly view: Size
  readonly panels: readonly Rect[]
  readonly bars: readonly Rect[]
  readonly boardCards: readonly Rect[]
  readonly headings: readonly Rect[]
  /** The card, and where it rests while nothing moves it. */
  readonly card?: Size & { readonly home: Point }
}

const BOARD_CARD = '.react-flow__node'
/** Among more cards than this there is no free place to look for. */
const CROWDED = 30
/** What the card never covers where there is another place; the answers of a dialog count beside the dialog itself. */
const PANELS =
  '[data-guide-panel], .kit-dialog__foot > button, .react-flow__node.selected, .kit-card[data-selected]'
const POPOVERS = '.MuiPopover-paper, .MuiPopper-root:not(.kit-tooltip-place)'

export function layoutNow(): Layout {
  const boardCards = boxesOf(BOARD_CARD)
  return given({
    view: { width: innerWidth, height: innerHeight },
    // The card would flee from its own menu.
    panels: boxesOf(isCardMenuOpen() ? PANELS : `${PANELS}, ${POPOVERS}`),
    bars: boxesOf('[data-guide-bar]'),
    boardCards: boardCards.length > CROWDED ? [] : boardCards,
    headings: boxesOf('h1, h2, h3'),
    card: cardNow(),
  })
}

const boxesOf = (selector: string): readonly Rect[] =>
  [...document.querySelectorAll(selector)]
    .filter((element) => !element.closest(`${GUIDES_OWN}, ${QUESTION}`))
    .map(boxOf)
    .filter((box) => !isEmpty(box))

function cardNow(): Layout['card'] {
  const card = document.querySelector(CARD)
  if (!card) return undefined
  const { width, height } = boxOf(card)
  const { right, bottom } = getComputedStyle(card)
  const off = (edge: string) => Number.parseFloat(edge) || 0
  const home = { x: innerWidth - off(right) - width, y: innerHeight - off(bottom) - height }
  return { width, height, home }
}
