/*
 * Draws one card from its props alone: where it stands, what it says and which buttons it has are
 * the caller's to decide. With `onGrow` it shrinks to a single button, otherwise it has a header,
 * a body and a foot. Moves by pointer or arrow key go out through `onMoved` and come back as
 * `offset`, so the card stays put unless the caller keeps the new offset. The last words read out
 * are kept outside the component, because a card may be replaced by another with the same words.
 */
import './guide.css'
import { type KeyboardEvent, type ReactNode, useId, useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useHeardBefore } from '#renderer/kit/notices/useHeardBefore.ts'
import { usePointerDrag } from '#renderer/kit/pointer/usePointerDrag.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'

import { useCardFocus } from './useCardFocus.ts'

/**
 * Apart from the name and the title each part is optional, and a button appears only where its
 * handler is given.
 */
export interface GuideCardProps {
  /** Of the path. */
  name: string
  /**
   * Follows the name after a dot; without it the name stands alone.
   */
  position?: string | undefined
  title: string
  why?: string | undefined
  picture?: ReactNode
  note?: string | undefined
  /** The one thing to do now. */
  act?: string | undefined
  /** Says that it is done. */
  done?: string | undefined
  /** Shown once the person asks for it. */
  more?: string | undefined
  children?: ReactNode
  /** What is read out whenever it changes; the title where there is nothing else to say. */
  said?: string | undefined
  menu?: readonly MenuEntry[] | undefined
  onBack?: (() => void) | undefined
  onSkip?: (() => void) | undefined
  onPause?: (() => void) | undefined
  other?: { readonly word: string; readonly onPress: () => void } | undefined
  onNext?: (() => void) | undefined
  /**
   * Shown as it is, so it must be translated already; without it the button has the usual word for
   * next.
   */
  nextWord?: string | undefined
  onEscape?: (() => void) | undefined
  /** How far it is drawn from the corner in which it rests. */
  offset?: Point | undefined
  /** The person may put it elsewhere. */
  onMoved?: ((offset: Point) => void) | undefined
  /** Only its name shows until the person asks for the rest. */
  onGrow?: (() => void) | undefined
  /** The person has just asked for it. */
  takesFocus?: boolean
}

const AT_HOME: Point = { x: 0, y: 0 }

/** The card that leads somebody along a path. It stands over the page and leaves all of it usable. */
export function GuideCard(card: GuideCardProps) {
  const { t } = useStrings()
  const titleId = useId()
  // The section can take focus by script but is not a stop of the Tab key, as its `tabIndex` is
  // -1.
  const section = useCardFocus(card.takesFocus === true)
  const { name, position, title, menu = [], offset = AT_HOME, onMoved, onGrow, onEscape } = card
  // The small card has no heading that `titleId` could point to, so there the section is labelled
  // with the title itself.
  const head = position === undefined ? name : `${name} · ${position}`

  const escape = (press: KeyboardEvent) => {
    // A press that something inside the card has dealt with already, and marked so, does not put
    // the card away as well.
    if (press.key !== 'Escape' || press.defaultPrevented || !onEscape) return
    claimKey(press)
    onEscape()
  }
  return (
    <section
      ref={section}
      className="guide-card"
      tabIndex={-1}
      aria-labelledby={onGrow ? undefined : titleId}
      aria-label={onGrow ? title : undefined}
      data-guide="learn.dock"
      data-learn-card=""
      data-small={onGrow ? '' : undefined}
      style={{ translate: `${offset.x}px ${offset.y}px` }}
      onKeyDown={escape}
    >
      <Spoken words={card.said ?? title} />
      {onGrow ? (
        <Button
          variant="quiet"
          size="small"
          title={t('kit.guide.grow')}
          aria-label={`${head}: ${title}`}
          onClick={onGrow}
        >
          {head}
        </Button>
      ) : (
        <>
          <header>
            <span>{head}</span>
            {onMoved && <Grip offset={offset} onMoved={onMoved} />}
            {menu.length > 0 && <MoreMenu size="small" label={t('kit.guide.menu')} items={menu} />}
          </header>
          <h2 id={titleId}>{title}</h2>
          <Body {...card} />
          <Foot {...card} />
        </>
      )}
    </section>
  )
}

/** Another card takes the place of one that moves into a dialog. */
let heard: string | undefined
/**
 * Lives as long as the module, so it outlasts a card that is unmounted. The `void` keeps the
 * assignment from returning the words.
 */
const hear = (words: string | undefined) => void (heard = words)

/**
 * The words stay in the page either way. Where they were heard before, `aria-live` is off, so a
 * card that is mounted anew does not repeat them.
 */
function Spoken({ words }: { readonly words: string }) {
  const isHeard = useHeardBefore(words, heard, hear)
  return (
    <p role="status" aria-live={isHeard ? 'off' : 'polite'} className="kit-spoken">
      {words}
    </p>
  )
}

function Body({ why, picture, note, act, done, more, children }: GuideCardProps) {
  const { t } = useStrings()
  // Starts closed with each mounted card. Callers give every step its own key, so opening the text
  // of one step does not open that of the next.
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      {why && <p>{why}</p>}
      {picture}
      {note && <p className="guide-card__note">{note}</p>}
      {act && <p data-act="">{act}</p>}
      {done && (
        <p data-done="">
          <span aria-hidden>✓ </span>
          {done}
        </p>
      )}
      {children}
      {more && (
        <div>
          <button
            type="button"
            className="kit-link"
            data-quiet=""
            aria-expanded={isOpen}
            onClick={() => setOpen(!isOpen)}
          >
            {t('kit.guide.more')} <span aria-hidden>{isOpen ? '▴' : '▾'}</span>
          </button>
          {isOpen && <p>{more}</p>}
        </div>
      )}
    </>
  )
}

function Foot({ onBack, onSkip, onPause, other, onNext, nextWord }: GuideCardProps) {
  const { t } = useStrings()
  // Takes the key of a word and translates it, unlike `other.word` and `nextWord`, which arrive
  // translated.
  const quiet = (word: string, press: (() => void) | undefined) =>
    press && (
      <Button variant="quiet" onClick={press}>
        {t(word)}
      </Button>
    )
  return (
    <footer>
      {quiet('kit.guide.back', onBack)}
      {quiet('kit.guide.skip', onSkip)}
      <span />
      {quiet('kit.guide.pause', onPause)}
      {other && <Button onClick={other.onPress}>{other.word}</Button>}
      {onNext && (
        <Button variant="primary" onClick={onNext}>
          {nextWord ?? t('kit.guide.next')}
        </Button>
      )}
    </footer>
  )
}

const NUDGE = 16
/**
 * Screen coordinates: y grows downwards, so up is negative.
 */
const NUDGES: ReadonlyMap<string, Point> = new Map([
  ['ArrowLeft', { x: -NUDGE, y: 0 }],
  ['ArrowRight', { x: NUDGE, y: 0 }],
  ['ArrowUp', { x: 0, y: -NUDGE }],
  ['ArrowDown', { x: 0, y: NUDGE }],
])

/**
 * Moves the card by drag or by arrow key, so that it can also be moved without a pointer.
 */
function Grip({ offset, onMoved }: { offset: Point; onMoved: (offset: Point) => void }) {
  const { t } = useStrings()
  // The offset at the start of the drag. `offset` itself changes with every move, so adding the
  // whole distance to it would count the way twice: from 40, moves of 10 and then 25 must give 50
  // and 65, not 75.
  const [from, setFrom] = useState(offset)
  const { onPointerDown } = usePointerDrag({
    onStart: () => setFrom(offset),
    onMove: ({ dx, dy }) => onMoved({ x: from.x + dx, y: from.y + dy }),
  })
  return (
    <IconButton
      size="small"
      label={t('kit.guide.drag')}
      onPointerDown={onPointerDown}
      onKeyDown={(press) => {
        const by = NUDGES.get(press.key)
        // Other keys go on unclaimed, so Tab and Escape keep their meaning.
        if (!by) return
        claimKey(press)
        // Each press adds to the present offset: two to the right from 0 give 32.
        onMoved({ x: offset.x + by.x, y: offset.y + by.y })
      }}
    >
      <span aria-hidden>⠿</span>
    </IconButton>
  )
}
