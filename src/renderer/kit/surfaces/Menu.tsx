import './menu.css'
import { type KeyboardEvent, createContext, use, useState } from 'react'

import { claimKey } from '../keys/keyClaims.ts'
import { ownedBy } from './focusLeaves.ts'
import { type MenuEntry, type Submenu, orderedEntries } from './menuEntries.ts'
import { type Placement, menuCorners } from './menuPlacement.ts'
import { HoldRow, MenuRow } from './MenuRow.tsx'
import { useOpenMenu } from './openMenus.ts'
import { SurfaceMenu } from './SurfaceMenu.tsx'

export interface MenuProps {
  open: boolean
  /** What the menu hangs from. */
  anchorEl: Element | null
  label: string
  items: readonly MenuEntry[]
  onClose: () => void
  placement?: Placement
  /** A submenu: whatever is chosen in it closes the menus around it too. */
  nested?: boolean
}

/** Closes the menu around a submenu, and those around that one. */
const CloseOuter = createContext(() => {})

/** A closed menu is not drawn at all: there are dozens around a board, which redraw with each edit. */
export function Menu(given: MenuProps) {
  const [isShown, setShown] = useState(given.open)
  if (given.open && !isShown) setShown(true)
  return isShown && <ShownMenu {...given} onGone={() => setShown(false)} />
}

function ShownMenu({
  open,
  anchorEl,
  label,
  items,
  onClose,
  placement = 'below',
  nested = false,
  onGone,
}: MenuProps & { onGone: () => void }) {
  const closeOuter = use(CloseOuter)
  useOpenMenu(open, onClose)

  const entries = orderedEntries(items)
  const closeAll = () => {
    onClose()
    if (nested) closeOuter()
  }
  const leaveByArrow = (key: KeyboardEvent) => {
    if (!nested || key.key !== 'ArrowLeft') return
    claimKey(key)
    onClose()
  }
  return (
    <SurfaceMenu
      open={open}
      anchorEl={anchorEl}
      onClose={onClose}
      variant="menu"
      {...(open && menuCorners(anchorEl?.getBoundingClientRect(), entries.length, placement))}
      slotProps={{
        paper: ownedBy(anchorEl?.id),
        transition: { onExited: onGone },
        list: {
          'aria-label': label,
          className: 'kit-menu',
          dense: true,
          disabledItemsFocusable: true,
          onKeyDown: leaveByArrow,
        },
      }}
    >
      <CloseOuter value={closeAll}>
        <MenuRows entries={entries} open={open} closeAll={closeAll} />
      </CloseOuter>
    </SurfaceMenu>
  )
}

interface MenuRowsProps {
  entries: readonly MenuEntry[]
  open: boolean
  closeAll: () => void
}

function MenuRows({ entries, open, closeAll }: MenuRowsProps) {
  const [opened, setOpened] = useState<{ index: number; row: Element }>()
  const ticked = entries.some((entry) => 'checked' in entry && entry.checked !== undefined)
  const choose = (act: () => void) => {
    closeAll()
    act()
  }

  return entries.flatMap((entry, index) => {
    if ('line' in entry) return <li key={index} role="separator" className="kit-menu__line" />
    if ('heading' in entry) {
      return (
        <li key={index} role="presentation" className="kit-menu__heading">
          {entry.heading}
        </li>
      )
    }
    if ('items' in entry) {
      const row = opened?.index === index ? opened.row : null
      return [
        <MenuRow
          key={index}
          entry={entry}
          ticked={ticked}
          opened={row !== null}
          onPress={(pressed) => setOpened({ index, row: pressed })}
        />,
        open && row && (
          <OpenSubmenu key="submenu" of={entry} row={row} onClose={() => setOpened(undefined)} />
        ),
      ]
    }
    return [
      <MenuRow key={index} entry={entry} ticked={ticked} onPress={() => choose(entry.onSelect)} />,
      ...(entry.holds ?? []).map((hold) => (
        <HoldRow key={`${index} ${hold.label}`} hold={hold} ticked={ticked} choose={choose} />
      )),
    ]
  })
}

function OpenSubmenu({
  of: { label, items },
  row,
  onClose,
}: {
  of: Submenu
  row: Element
  onClose: () => void
}) {
  return <Menu open nested placement="beside" anchorEl={row} label={label} items={items} onClose={onClose} />
}
