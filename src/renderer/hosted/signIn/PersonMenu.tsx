import MenuList from '@mui/material/MenuList'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MenuRows } from '#renderer/kit/surfaces/MenuRows.tsx'

interface PersonMenuProps {
  entries: readonly MenuEntry[]
  onClose: () => void
}

/** Stands under the name of the person who is signed in. */
export function PersonMenu({ entries, onClose }: PersonMenuProps) {
  const { t } = useStrings()
  const choose = (act: () => void) => {
    onClose()
    act()
  }
  return (
    <MenuList className="kit-menu" dense autoFocusItem aria-label={t('hosted.account')}>
      <MenuRows entries={entries} choose={choose} />
    </MenuList>
  )
}
