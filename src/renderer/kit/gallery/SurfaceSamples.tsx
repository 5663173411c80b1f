/*
 * Shows menus closed behind their buttons, open, and open at a point with a submenu out. Two lists
 * of entries feed them: VIEW holds nearly every kind of entry and goes to the buttons, CARD is a
 * shorter one for the context menu. Opening the submenu takes a real click, sent once the rows are
 * in the document.
 */
import { useEffect } from 'react'

import { GlobeIcon } from '../icons/RecordIcons.tsx'
import { Menu } from '../surfaces/Menu.tsx'
import { MenuButton } from '../surfaces/MenuButton.tsx'
import type { MenuEntry } from '../surfaces/menuEntries.ts'
import { MoreMenu } from '../surfaces/MoreMenu.tsx'
import { Opened } from './Opened.tsx'
import { Row, SampleRows } from './SampleRows.tsx'

const ignore = () => {}

/**
 * Covers radio and box entries both checked and unchecked, a heading, a line, a shortcut, a
 * submenu and two refusals. Paste gives only a reason, while Accept also lists what it depends on,
 * one point met and one not. The entry marked final comes first here and last in CARD.
 */
const VIEW: readonly MenuEntry[] = [
  { label: 'Delete view', final: true, onSelect: ignore },
  { heading: 'Order by' },
  { label: 'Name', checked: true, radio: true, onSelect: ignore },
  { label: 'Last change', checked: false, radio: true, onSelect: ignore },
  { line: true },
  { label: 'Show the grid', checked: true, box: true, onSelect: ignore },
  { label: 'Snap to it', checked: false, box: true, onSelect: ignore },
  { label: 'Duplicate', shortcut: 'Ctrl D', onSelect: ignore },
  { label: 'Paste', refused: 'Nothing was copied.', onSelect: ignore },
  { label: 'Export', items: [{ label: 'PNG', onSelect: ignore }] },
  {
    label: 'Accept',
    refused: 'Something is still open.',
    onSelect: ignore,
    holds: [
      { label: 'Two options are weighed', ok: true },
      { label: 'Everybody has signed', ok: false, onSelect: ignore },
    ],
  },
]

export function Menus() {
  return (
    <SampleRows title="Menus">
      <Row of="closed">
        <MenuButton label="View" items={VIEW} />
        <MenuButton label="More" items={VIEW} variant="quiet" current />
        <MenuButton label="Add" items={VIEW} size="small" />
        <MoreMenu items={VIEW} />
      </Row>
    </SampleRows>
  )
}

export function MenuOpen() {
  return (
    <SampleRows title="A menu">
      <Opened>
        <MenuButton label="View" items={VIEW} />
      </Opened>
    </SampleRows>
  )
}

/**
 * Lifecycle is the only entry with items, and ContextMenu relies on that to find the row to click.
 */
const CARD: readonly MenuEntry[] = [
  { label: 'Rename', shortcut: 'F2', onSelect: ignore },
  { label: 'Choose an icon', icon: <GlobeIcon size={14} />, onSelect: ignore },
  {
    label: 'Lifecycle',
    items: [
      { label: 'Live', checked: true, radio: true, onSelect: ignore },
      { label: 'Being phased out', checked: false, radio: true, onSelect: ignore },
    ],
  },
  { label: 'Delete', final: true, onSelect: ignore },
]

/** With the submenu of its row open. */
export function ContextMenu() {
  // Runs once, after the first drawing. The query takes the first menu item in the document that
  // announces a popup; if there is none, the optional call does nothing and the menu simply stays
  // without its submenu.
  useEffect(() => {
    // A frame later the rows are there.
    const soon = requestAnimationFrame(() =>
      document.querySelector<HTMLElement>('[role="menuitem"][aria-haspopup]')?.click(),
    )
    // Drops the click if the sample goes away within that frame, so it cannot land on another
    // menu. It also leaves one click, not two, where React runs effects twice in development.
    return () => cancelAnimationFrame(soon)
  }, [])
  // Placed by coordinates instead of by a button. As open is constant and onClose does nothing,
  // this component never asks the menu to close.
  return <Menu open at={{ x: 40, y: 40 }} label="Card" items={CARD} onClose={ignore} />
}
