/*
 * Offers a menu behind an icon button, for places with no room for words. The button toggles the
 * state held by useAnchored, and the menu hangs from the button's element and hands its closing
 * back to that state.
 */
import { useId } from 'react'

import { IconButton, type IconButtonProps } from '../buttons/IconButton.tsx'
import { MoreIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { Menu } from './Menu.tsx'
import type { MenuEntry } from './menuEntries.ts'
import { useAnchored } from './useAnchored.ts'

export interface MoreMenuProps extends Pick<IconButtonProps, 'size' | 'data-guide' | 'tabIndex'> {
  items: readonly MenuEntry[]
  /**
   * Left out or undefined, the common word for more is used.
   */
  label?: string | undefined
  'data-testid'?: string | undefined
}

export function MoreMenu({ items, label, ...given }: MoreMenuProps) {
  const { t } = useStrings()
  // Set on the button, from whose element Menu reads it again.
  const id = useId()
  const { anchor, setAnchor, open, toggle, close } = useAnchored()
  // An icon has no words, so this one name serves both the button and its menu.
  const name = label ?? t('kit.menu.more')
  return (
    <>
      <IconButton
        {...given}
        id={id}
        ref={setAnchor}
        label={name}
        aria-haspopup="menu"
        aria-expanded={open}
        onClick={toggle}
      >
        <MoreIcon />
      </IconButton>
      <Menu open={open} anchorEl={anchor} label={name} items={items} onClose={close} />
    </>
  )
}
