/*
 * Draws the rows of a menu: acts, rows that open a submenu, and the conditions listed below an
 * act. A row keeps no state; it reports being reached and being pressed, and its owner decides
 * what opens, closes or runs. Pointer, click and ArrowRight all end in the same onPress, which
 * also says whether a key was used.
 */
import '../buttons/link.css'
import MenuItem from '@mui/material/MenuItem'
import { type KeyboardEvent, type MouseEvent, type PointerEvent, type ReactNode, useId } from 'react'

import { isSafeLinkUrl } from '#renderer/model/scopes/scopeLinks.ts'

import { Tooltip } from '../buttons/Tooltip.tsx'
import { CheckIcon, ForwardIcon } from '../icons/ActIcons.tsx'
import { claimKey } from '../keys/keyClaims.ts'
import { useStrings } from '../language/useStrings.ts'
import type { MenuAct, MenuHold, Submenu } from './menuEntries.ts'

interface MenuRowProps {
  entry: MenuAct | Submenu
  /** Some row of the menu has a tick or an icon, so that every label keeps room for one. */
  marked: boolean
  /** Its submenu shows. */
  opened?: boolean
  /** The pointer or the focus has come to it. */
  onReach: () => void
  /** Pointing at a row with a submenu presses it too. */
  onPress: (row: HTMLElement, byKeys: boolean) => void
}

/**
 * A refused row is marked aria-disabled and not disabled, so it can still take the focus and have
 * its reason read out. The handlers must therefore turn presses away themselves.
 */
export function MenuRow({ entry, marked, opened, onReach, onPress }: MenuRowProps) {
  const { t } = useStrings()
  const id = useId()
  // Undefined stands for a row with a submenu in everything below.
  const act = 'items' in entry ? undefined : entry
  const refused = Boolean(entry.refused)
  // Builds the ids for aria-describedby, which must match those drawn in the row. With id "a", a
  // reason and a shortcut but no detail, it gives "a-refused" and "a-keys".
  const beside = Object.entries({ detail: act?.detail, refused: entry.refused, keys: act?.shortcut })
    .filter(([, words]) => Boolean(words))
    .map(([name]) => `${id}-${name}`)

  const press = (event: MouseEvent<HTMLElement>) => {
    // The row may be a link, so a press that is turned away must also be kept from following the
    // address. A detail above 1 is the later click of a double press.
    if (refused || event.detail > 1) event.preventDefault()
    // A key's press counts no clicks.
    else onPress(event.currentTarget, event.detail === 0)
  }
  const point = (event: PointerEvent<HTMLElement>) => {
    // Comes before the opening and also for refused rows, so that another row's submenu closes
    // even where this one opens nothing.
    onReach()
    if (!act && !refused) onPress(event.currentTarget, false)
  }
  const openByArrow = (key: KeyboardEvent<HTMLElement>) => {
    // On an act the arrow is left unclaimed, for it has nothing to open.
    if (act || refused || key.key !== 'ArrowRight') return
    claimKey(key)
    onPress(key.currentTarget, true)
  }

  const row = (
    <MenuItem
      id={id}
      className="kit-menu__row"
      data-final={entry.final || undefined}
      data-refused={refused || undefined}
      data-guide={entry['data-guide']}
      data-testid={entry['data-testid']}
      {...announced(act)}
      {...(!act && { 'aria-haspopup': 'menu', 'aria-expanded': opened })}
      {...(act?.href && isSafeLinkUrl(act.href) && linkTo(act.href, act.sameTab))}
      aria-describedby={beside.join(' ') || undefined}
      aria-disabled={refused || undefined}
      onClick={press}
      onPointerEnter={point}
      onFocus={onReach}
      onKeyDown={openByArrow}
    >
      {marked && <Mark entry={entry} />}
      <span className="kit-menu__words">
        {entry.label}
        {act?.detail && <Below id={`${id}-detail`} words={act.detail} />}
        {refused && <Below id={`${id}-refused`} words={entry.refused} />}
      </span>
      {act?.shortcut && (
        <kbd id={`${id}-keys`} aria-hidden aria-label={t('menu.shortcutAria', { keys: act.shortcut })}>
          {act.shortcut}
        </kbd>
      )}
      {!act && <ForwardIcon size={12} />}
    </MenuItem>
  )
  return entry.hint ? <Tooltip title={entry.hint}>{row}</Tooltip> : row
}

/** Words that describe a row and are no part of its name. */
function Below({ id, words }: { id: string; words: ReactNode }) {
  return (
    <small id={id} aria-hidden>
      {words}
    </small>
  )
}

/**
 * Tests for undefined and not for falsehood, so an unticked row still announces that it can be
 * ticked.
 */
function announced(act: MenuAct | undefined) {
  if (act?.checked === undefined) return {}
  return { role: act.radio ? 'menuitemradio' : 'menuitemcheckbox', 'aria-checked': act.checked }
}

function linkTo(href: string, sameTab = false) {
  // MenuItem is drawn as an anchor. A new tab gets no handle on this window and no referrer; the
  // row's click handler runs beside the link either way.
  return { component: 'a', href, ...(!sameTab && { target: '_blank', rel: 'noopener noreferrer' }) }
}

function Mark({ entry }: { entry: MenuAct | Submenu }) {
  // A submenu has no checked state, so it can only show its icon.
  const { checked: on, box } = 'items' in entry ? {} : entry
  // A tick takes the place of the icon. With neither, the empty span still holds the room that
  // keeps the labels in line.
  if (!box) return <span className="kit-menu__tick">{on ? <CheckIcon size={14} /> : entry.icon}</span>
  // The box is drawn unticked too, unlike the bare tick.
  return (
    <span className="kit-menu__tick" data-box data-on={on || undefined}>
      {on && <CheckIcon size={12} />}
    </span>
  )
}

interface HoldRowProps {
  hold: MenuHold
  marked: boolean
  /**
   * Closes the whole menu first and then runs what it is given.
   */
  choose: (act: () => void) => void
}

/** One condition of the act above it, and the way to what clears it. */
export function HoldRow({ hold: { label, ok, hint, onSelect }, marked, choose }: HoldRowProps) {
  // Whether it can be pressed hangs on onSelect alone, not on ok: a met condition with onSelect
  // still leads there, only without the look of a link.
  const row = (
    <MenuItem
      className="kit-menu__row"
      data-hold={ok ? 'met' : 'open'}
      data-marked={marked || undefined}
      aria-disabled={!onSelect || undefined}
      onClick={onSelect && (() => choose(onSelect))}
    >
      <span className="kit-menu__hold">{ok ? '✓' : '▲'}</span>
      <span className={onSelect && !ok ? 'kit-link' : undefined}>{label}</span>
    </MenuItem>
  )
  return hint ? <Tooltip title={hint}>{row}</Tooltip> : row
}
