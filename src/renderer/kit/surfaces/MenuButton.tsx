/*
 * Pairs a button with the menu that hangs from it. useAnchored holds the button's element and the
 * open state; the button toggles it, and Menu closes it through onClose when a row is chosen or
 * the menu is left.
 */
import { useId } from 'react'

import { Button, type ButtonProps } from '../buttons/Button.tsx'
import { CaretIcon } from '../icons/ActIcons.tsx'
import { Menu } from './Menu.tsx'
import type { MenuEntry } from './menuEntries.ts'
import { useAnchored } from './useAnchored.ts'

export interface MenuButtonProps extends Pick<ButtonProps, 'variant' | 'size' | 'aria-label' | 'data-guide'> {
  label: string
  /** The menu's own name, where the button's words do not say it. */
  menuLabel?: string
  items: readonly MenuEntry[]
  /** The page that shows was reached from this menu. */
  current?: boolean
}

export function MenuButton({ label, menuLabel = label, items, current = false, ...given }: MenuButtonProps) {
  // Menu reads this id off the anchor element to tie its paper to the button, so it has to end up
  // on the element that setAnchor receives.
  const id = useId()
  const { anchor, setAnchor, open, toggle, close } = useAnchored()
  // The caller's props are spread first, so they cannot replace the id, the ref or the press that
  // the menu depends on.
  return (
    <>
      <Button
        {...given}
        id={id}
        ref={setAnchor}
        aria-haspopup="menu"
        aria-expanded={open}
        aria-current={current ? 'page' : undefined}
        onClick={toggle}
      >
        {label}
        <CaretIcon />
      </Button>
      <Menu open={open} anchorEl={anchor} label={menuLabel} items={items} onClose={close} />
    </>
  )
}
