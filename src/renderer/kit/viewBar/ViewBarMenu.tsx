import { MenuButton } from '../surfaces/MenuButton.tsx'
import type { MenuEntry } from '../surfaces/menuEntries.ts'

interface ViewBarMenuProps {
  readonly label: string
  /** The menu's own name, where the button's words say more. */
  readonly menuLabel?: string
  readonly items: readonly MenuEntry[]
  /** Something other than usual is chosen in it. */
  readonly on?: boolean
  readonly 'data-guide'?: string | undefined
}

export function ViewBarMenu({ label, menuLabel = label, items, on, 'data-guide': guide }: ViewBarMenuProps) {
  return (
    <span className="kit-viewbar__item" data-on={on ? '' : undefined}>
      <MenuButton variant="quiet" label={label} menuLabel={menuLabel} items={items} data-guide={guide} />
    </span>
  )
}
