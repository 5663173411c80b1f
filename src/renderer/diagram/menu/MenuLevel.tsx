/*
 * Draws the rows of one menu level and uses itself again inside a submenu, so that menus nest as
 * deep as their items do. The level holds which submenu is open; rows report that they were
 * reached, opened or left, and the level answers by changing that state. A submenu stands in a
 * popper beside its row and handles its own keys before the menu around it sees them. A pick
 * travels through the same onPick from any depth up to the owner of the menu.
 */
import '#renderer/kit/surfaces/menu.css'
import './submenu.css'
import MenuItem from '@mui/material/MenuItem'
import MenuList from '@mui/material/MenuList'
import Paper from '@mui/material/Paper'
import type { PopperProps } from '@mui/material/Popper'
import { type KeyboardEvent, type MouseEvent, useId, useState } from 'react'

import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { CheckIcon, ForwardIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useResolvedLogo } from '#renderer/kit/logos/logoLibrary.ts'
import { LogoMark } from '#renderer/kit/logos/LogoMark.tsx'
import { SurfacePopper } from '#renderer/kit/surfaces/SurfacePopper.tsx'

import type { CanvasMenuItem } from './canvasMenu.ts'

interface MenuLevelProps {
  readonly items: readonly CanvasMenuItem[]
  readonly onPick: (item: CanvasMenuItem) => void
}

/**
 * One value for the whole level: opening a second submenu replaces the first, and undefined means
 * that none is open.
 */
interface OpenSubmenu {
  readonly id: string
  /** Then its first row takes the focus. */
  readonly byKeys: boolean
}

/** The rows of a menu, of which at most one has its submenu open. */
export function MenuLevel({ items, onPick }: MenuLevelProps) {
  const [opened, setOpened] = useState<OpenSubmenu>()
  // A tick that is off counts as well: with checked false the row has no mark now, but the labels
  // must not shift when it gets one.
  const hasMarks = items.some(({ checked, icon }) => checked !== undefined || icon !== undefined)
  return items.map((item) => {
    if (item.divider) return <li key={item.id} role="separator" className="kit-menu__line" />
    // Having children decides the sort of row, not their number: an empty list still makes a
    // submenu row.
    if (!item.children) {
      return (
        <LeafItem
          key={item.id}
          item={item}
          hasMarks={hasMarks}
          onPick={onPick}
          onReach={() => setOpened(undefined)}
        />
      )
    }
    // A disabled item is handed undefined even if its id is the open one, so a submenu vanishes
    // when its row becomes disabled.
    return (
      <SubMenuItem
        key={item.id}
        item={item}
        hasMarks={hasMarks}
        onPick={onPick}
        opened={opened?.id === item.id && !item.disabled ? opened : undefined}
        onOpen={(byKeys) => setOpened({ id: item.id, byKeys })}
        onClose={() => setOpened(undefined)}
      />
    )
  })
}

interface RowProps {
  readonly item: CanvasMenuItem
  /** Some row of its level has a tick or a picture, so that every label keeps room for one. */
  readonly hasMarks: boolean
  readonly onPick: (item: CanvasMenuItem) => void
}

/**
 * A row that acts when pressed. It is refused through aria-disabled and the check in press, not
 * through the disabled property of MenuItem, which would switch off pointer events and with them
 * the tooltip that gives the reason. Reaching the row by pointer or focus closes a submenu that a
 * neighbour has open.
 */
function LeafItem({ item, hasMarks, onPick, onReach }: RowProps & { readonly onReach: () => void }) {
  const { checked, disabled = false, disabledReason, danger = false } = item
  const keysId = useId()
  // A key press comes with detail 0 and a first click with 1, and both pick; the second click of a
  // double click comes with 2 and is dropped.
  const press = (event: MouseEvent) => {
    // The second press of a double click repeats the first.
    if (!disabled && event.detail <= 1) onPick(item)
  }
  return (
    <Tooltip title={disabled && disabledReason} placement="right">
      <MenuItem
        className={danger ? 'kit-menu__row bk-menu-danger' : 'kit-menu__row'}
        data-final={danger || undefined}
        data-refused={disabled || undefined}
        aria-disabled={disabled || undefined}
        {...(checked !== undefined && { role: 'menuitemcheckbox', 'aria-checked': checked })}
        {...(item.shortcut !== undefined && !disabled && { 'aria-describedby': keysId })}
        onClick={press}
        onPointerEnter={onReach}
        onFocus={onReach}
      >
        <ItemContent item={item} hasMarks={hasMarks} keysId={keysId} />
      </MenuItem>
    </Tooltip>
  )
}

interface SubMenuItemProps extends RowProps {
  readonly opened: OpenSubmenu | undefined
  readonly onOpen: (byKeys: boolean) => void
  readonly onClose: () => void
}

/**
 * A row that opens a submenu by hover, click or ArrowRight. Whether the submenu is open is decided
 * by the level above, through opened. The submenu is rendered next to the row and not inside it,
 * so its events do not bubble through the handlers of the row.
 */
function SubMenuItem({ item, hasMarks, onPick, opened, onOpen, onClose }: SubMenuItemProps) {
  // Kept in state and not in a ref, because the submenu needs the element as its anchor: setting
  // it renders again once the row exists.
  const [row, setRow] = useState<HTMLElement | null>(null)
  const { disabled = false, disabledReason } = item
  const open = (byKeys: boolean) => {
    if (!disabled) onOpen(byKeys)
  }
  // The key is claimed before open looks at disabled, so ArrowRight on a refused row is claimed as
  // well, though nothing opens.
  const openByArrow = (press: KeyboardEvent) => {
    if (press.key !== 'ArrowRight') return
    claimKey(press)
    open(true)
  }
  // The focused row goes away with its submenu, so the focus is put on the parent row, from which
  // the arrow keys can go on. Focusing that row does not open the submenu again, as it has no
  // focus handler.
  const leave = () => {
    onClose()
    row?.focus()
  }
  return (
    <>
      <Tooltip title={disabled && disabledReason} placement="right">
        <MenuItem
          ref={setRow}
          className="kit-menu__row"
          data-refused={disabled || undefined}
          aria-disabled={disabled || undefined}
          aria-haspopup="menu"
          aria-expanded={opened !== undefined}
          onPointerEnter={() => open(false)}
          // A key's press counts no clicks.
          onClick={(press) => open(press.detail === 0)}
          onKeyDown={openByArrow}
        >
          <ItemContent item={item} hasMarks={hasMarks} />
        </MenuItem>
      </Tooltip>
      {opened && row && <SubMenu item={item} row={row} opened={opened} onPick={onPick} onLeave={leave} />}
    </>
  )
}

/** What a submenu needs beside its row; without it the submenu opens on the other side. */
const SUBMENU_ROOM = 200
/**
 * The offset is given as skidding, then distance: the submenu moves 6 pixels up along the row and
 * overlaps it by 4, which leaves no gap for the pointer to cross.
 */
const SUBMENU_PLACING: PopperProps['popperOptions'] = {
  strategy: 'fixed',
  modifiers: [{ name: 'offset', options: { offset: [-6, -4] } }],
}

interface SubMenuProps extends Pick<RowProps, 'item' | 'onPick'> {
  readonly row: HTMLElement
  readonly opened: OpenSubmenu
  readonly onLeave: () => void
}

function SubMenu({ item, row, opened, onPick, onLeave }: SubMenuProps) {
  // In a window 1200 wide, a row that ends at 1000 still opens to the right, since 1000 + 200 <=
  // 1200; one that ends at 1001 opens to the left.
  const isRoomy = row.getBoundingClientRect().right + SUBMENU_ROOM <= window.innerWidth
  // React events bubble along the component tree, also out of a popper. Stopping them here keeps
  // the menu around from moving its own focus or closing on Escape, so ArrowLeft and Escape close
  // one level at a time. Tab passes on to the outer menu.
  const onKeyDown = (press: KeyboardEvent) => {
    if (press.key === 'Tab') return
    press.stopPropagation()
    if (press.key !== 'ArrowLeft' && press.key !== 'Escape') return
    claimKey(press)
    onLeave()
  }
  return (
    <SurfacePopper
      open
      anchorEl={row}
      // Inside the menu, which would take the focus back from anywhere else.
      container={row.closest<HTMLElement>('.MuiPopover-paper')}
      placement={isRoomy ? 'right-start' : 'left-start'}
      popperOptions={SUBMENU_PLACING}
      role="presentation"
      className="bk-submenu"
      onKeyDown={onKeyDown}
    >
      <Paper className="kit-surface">
        <MenuList
          className="kit-menu"
          dense
          variant="menu"
          disabledItemsFocusable
          autoFocusItem={opened.byKeys}
          aria-label={item.label}
        >
          <MenuLevel items={item.children ?? []} onPick={onPick} />
        </MenuList>
      </Paper>
    </SurfacePopper>
  )
}

interface ItemContentProps extends Pick<RowProps, 'hasMarks' | 'item'> {
  readonly keysId?: string
}

/**
 * The mark slot holds the tick if checked is true, else the logo if there is an icon, else
 * nothing; the empty slot keeps the labels in line.
 */
function ItemContent({ item, hasMarks, keysId }: ItemContentProps) {
  const { t } = useStrings()
  const { checked, icon, label, shortcut } = item
  return (
    <>
      {hasMarks && (
        <span className="kit-menu__tick">
          {checked ? <CheckIcon size={14} /> : icon !== undefined && <MenuLogoIcon logoKey={icon} />}
        </span>
      )}
      <span className="kit-menu__words">{label}</span>
      {shortcut !== undefined && (
        // It describes the row and is no part of its name.
        <kbd id={keysId} aria-hidden aria-label={t('menu.shortcutAria', { keys: shortcut })}>
          {shortcut}
        </kbd>
      )}
      {item.children && <ForwardIcon size={12} />}
    </>
  )
}

function MenuLogoIcon({ logoKey }: { readonly logoKey: string }) {
  const logo = useResolvedLogo(logoKey)
  return logo && <LogoMark logo={logo} decorative />
}
