import { type MouseEvent, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Menu } from '#renderer/kit/surfaces/Menu.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'

interface RowMenuProps {
  readonly name: string
  readonly entries: readonly MenuEntry[]
}

/** The menu of a row in a long tree: a plain button, and the menu itself only once it was opened. */
export function RowMenu({ name, entries }: RowMenuProps) {
  const { t } = useStrings()
  const [anchor, setAnchor] = useState<HTMLElement | null>(null)
  const [open, setOpen] = useState(false)
  if (entries.length === 0) return <span className="kit-tree__more" />

  const label = t('frame.scopeMenu', { name })
  return (
    <span className="kit-tree__more" data-open={open || undefined}>
      <button
        type="button"
        tabIndex={-1}
        aria-label={label}
        aria-haspopup="menu"
        aria-expanded={open}
        data-row-menu=""
        onClick={(press) => {
          press.stopPropagation()
          setAnchor(press.currentTarget)
          setOpen(!open)
        }}
      />
      {anchor && (
        <Menu open={open} anchorEl={anchor} label={label} items={entries} onClose={() => setOpen(false)} />
      )}
    </span>
  )
}

/** Opens the menu of a row as a press on its button does; answers whether it has one. */
export function pressRowMenu(row: Element): boolean {
  const button = row.querySelector<HTMLElement>('[data-row-menu]')
  button?.click()
  return button !== null
}

export function openRowMenu(press: MouseEvent): void {
  if (pressRowMenu(press.currentTarget)) press.preventDefault()
}
