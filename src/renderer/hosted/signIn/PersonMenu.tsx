import MenuList from '@mui/material/MenuList'

import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MenuRows } from '#renderer/kit/surfaces/MenuRows.tsx'

interface PersonMenuProps {
  label: string
  entries: readonly MenuEntry[]
  onClose: () => void
  /** An act that is seen in the panel itself, which therefore stays. */
  stays?: (() => void) | undefined
}

/** Stands under the name of the person who is signed in. */
export function PersonMenu({ label, entries, onClose, stays }: PersonMenuProps) {
  const choose = (act: () => void) => {
    if (act !== stays) onClose()
    act()
  }
  return (
    <MenuList className="kit-menu" dense autoFocusItem aria-label={label}>
      <MenuRows entries={entries} choose={choose} />
    </MenuList>
  )
}
