import '../buttons/link.css'
import MenuItem from '@mui/material/MenuItem'
import { type KeyboardEvent, type MouseEvent, type ReactNode, useId } from 'react'

import { isSafeLinkUrl } from '#renderer/model/scopes/scopeLinks.ts'

import { Tooltip } from '../buttons/Tooltip.tsx'
import { CheckIcon, ForwardIcon } from '../icons/ActIcons.tsx'
import { claimKey } from '../keys/keyClaims.ts'
import type { MenuAct, MenuHold, Submenu } from './menuEntries.ts'

interface MenuRowProps {
  entry: MenuAct | Submenu
  /** Some row of the menu has a tick, so that every label keeps room for one. */
  ticked: boolean
  /** Its submenu shows. */
  opened?: boolean
  onPress: (row: Element) => void
}

export function MenuRow({ entry, ticked, opened, onPress }: MenuRowProps) {
  const id = useId()
  const act = 'items' in entry ? undefined : entry
  const refused = Boolean(entry.refused)
  const beside = Object.entries({ detail: act?.detail, refused: entry.refused, keys: act?.shortcut })
    .filter(([, words]) => Boolean(words))
    .map(([name]) => `${id}-${name}`)

  const press = (event: MouseEvent<HTMLElement>) => {
    if (refused || event.detail > 1) event.preventDefault()
    else onPress(event.currentTarget)
  }
  const openByArrow = (key: KeyboardEvent<HTMLElement>) => {
    if (act || refused || key.key !== 'ArrowRight') return
    claimKey(key)
    onPress(key.currentTarget)
  }

  const row = (
    <MenuItem
      id={id}
      className="kit-menu__row"
      data-final={entry.final || undefined}
      data-refused={refused || undefined}
      data-guide={entry['data-guide']}
      {...announced(act)}
      {...(!act && { 'aria-haspopup': 'menu', 'aria-expanded': opened })}
      {...(act?.href && isSafeLinkUrl(act.href) && opensWindow(act.href))}
      aria-describedby={beside.join(' ') || undefined}
      aria-disabled={refused || undefined}
      onClick={press}
      onKeyDown={openByArrow}
    >
      {ticked && <Tick act={act} />}
      <span className="kit-menu__words">
        {entry.label}
        {act?.detail && <Beside as="small" id={`${id}-detail`} words={act.detail} />}
        {refused && <Beside as="small" id={`${id}-refused`} words={entry.refused} />}
      </span>
      {act?.shortcut && <Beside as="kbd" id={`${id}-keys`} words={act.shortcut} />}
      {!act && <ForwardIcon size={12} />}
    </MenuItem>
  )
  return entry.hint ? <Tooltip title={entry.hint}>{row}</Tooltip> : row
}

/** Words that describe a row and are no part of its name. */
function Beside({ as: Element, id, words }: { as: 'small' | 'kbd'; id: string; words: ReactNode }) {
  return (
    <Element id={id} aria-hidden>
      {words}
    </Element>
  )
}

function announced(act: MenuAct | undefined) {
  if (act?.checked === undefined) return {}
  return { role: act.radio ? 'menuitemradio' : 'menuitemcheckbox', 'aria-checked': act.checked }
}

function opensWindow(href: string) {
  return { component: 'a', href, target: '_blank', rel: 'noopener noreferrer' }
}

function Tick({ act }: { act: MenuAct | undefined }) {
  const on = act?.checked
  if (!act?.box) return <span className="kit-menu__tick">{on && <CheckIcon size={14} />}</span>
  return (
    <span className="kit-menu__tick" data-box data-on={on || undefined}>
      {on && <CheckIcon size={12} />}
    </span>
  )
}

interface HoldRowProps {
  hold: MenuHold
  ticked: boolean
  choose: (act: () => void) => void
}

/** One condition of the act above it, and the way to what clears it. */
export function HoldRow({ hold: { label, ok, hint, onSelect }, ticked, choose }: HoldRowProps) {
  const row = (
    <MenuItem
      className="kit-menu__row"
      data-hold={ok ? 'met' : 'open'}
      data-ticked={ticked || undefined}
      aria-disabled={!onSelect || undefined}
      onClick={onSelect && (() => choose(onSelect))}
    >
      <span className="kit-menu__hold">{ok ? '✓' : '▲'}</span>
      <span className={onSelect && !ok ? 'kit-link' : undefined}>{label}</span>
    </MenuItem>
  )
  return hint ? <Tooltip title={hint}>{row}</Tooltip> : row
}
