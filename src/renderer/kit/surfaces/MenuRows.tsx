import MenuList from '@mui/material/MenuList'
import Paper from '@mui/material/Paper'
import { type KeyboardEvent, useRef, useState } from 'react'

import { SurfacePopper } from '../floating/SurfacePopper.tsx'
import { claimKey } from '../keys/keyClaims.ts'
import { usePageKeys } from '../keys/usePageKeys.ts'
import { type MenuEntry, type Submenu, orderedEntries } from './menuEntries.ts'
import { submenuSide } from './menuPlacement.ts'
import { HoldRow, MenuRow } from './MenuRow.tsx'

interface MenuRowsProps {
  entries: readonly MenuEntry[]
  /** Closes the whole menu, then acts. */
  choose: (act: () => void) => void
}

interface Opened {
  index: number
  row: HTMLElement
  /** Then its first row takes the focus. */
  byKeys: boolean
}

/** The rows of a menu, of which at most one has its submenu open. */
export function MenuRows({ entries, choose }: MenuRowsProps) {
  const [opened, setOpened] = useState<Opened>()
  const marked = entries.some(isMarked)
  const leaveOthers = (index: number) => setOpened((at) => (at?.index === index ? at : undefined))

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
      const shown = opened?.index === index && !entry.refused ? opened : undefined
      return [
        <MenuRow
          key={index}
          entry={entry}
          marked={marked}
          opened={shown !== undefined}
          onReach={() => leaveOthers(index)}
          onPress={(row, byKeys) => setOpened({ index, row, byKeys })}
        />,
        shown && (
          <OpenSubmenu
            key="submenu"
            of={entry}
            opened={shown}
            choose={choose}
            onClose={() => setOpened(undefined)}
          />
        ),
      ]
    }
    return [
      <MenuRow
        key={index}
        entry={entry}
        marked={marked}
        onReach={() => leaveOthers(index)}
        onPress={() => choose(entry.onSelect)}
      />,
      ...(entry.holds ?? []).map((hold) => (
        <HoldRow key={`${index} ${hold.label}`} hold={hold} marked={marked} choose={choose} />
      )),
    ]
  })
}

function isMarked(entry: MenuEntry): boolean {
  return ('checked' in entry && entry.checked !== undefined) || ('icon' in entry && entry.icon !== undefined)
}

const PLACING = { strategy: 'fixed' } as const

interface OpenSubmenuProps extends Pick<MenuRowsProps, 'choose'> {
  of: Submenu
  opened: Opened
  onClose: () => void
}

/** It does not close off the menu around it, so that the pointer can pass on to another row there. */
function OpenSubmenu({ of: { label, items }, opened: { row, byKeys }, choose, onClose }: OpenSubmenuProps) {
  const submenu = useRef<HTMLDivElement>(null)
  const leave = (press: Parameters<typeof claimKey>[0]) => {
    claimKey(press)
    onClose()
    row.focus()
  }
  // Opened by the pointer, it leaves the focus in the menu around it, which would close as a whole.
  usePageKeys('beforeControls', (press) => {
    const innermost = [...document.querySelectorAll('.kit-submenu')].at(-1)
    if (press.key === 'Escape' && innermost === submenu.current) leave(press)
  })
  const onKeyDown = (press: KeyboardEvent) => {
    // Closes the whole menu, wherever it is pressed.
    if (press.key === 'Tab') return
    press.stopPropagation()
    if (press.key === 'ArrowLeft') leave(press)
  }
  return (
    <SurfacePopper
      ref={submenu}
      open
      anchorEl={row}
      // The menu takes the focus back from anything outside its own paper.
      container={row.closest<HTMLElement>('.MuiPopover-paper')}
      placement={submenuSide(row.getBoundingClientRect())}
      popperOptions={PLACING}
      role="presentation"
      className="kit-submenu"
      onKeyDown={onKeyDown}
    >
      <Paper className="kit-surface">
        <MenuList
          className="kit-menu"
          dense
          variant="menu"
          disabledItemsFocusable
          autoFocusItem={byKeys}
          aria-label={label}
        >
          <MenuRows entries={orderedEntries(items)} choose={choose} />
        </MenuList>
      </Paper>
    </SurfacePopper>
  )
}
