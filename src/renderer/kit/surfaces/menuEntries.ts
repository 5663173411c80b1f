import type { ReactNode } from 'react'

/** Something that must hold before an act may run. */
export interface MenuHold {
  readonly label: string
  readonly ok: boolean
  readonly hint?: string | undefined
  /** Leads to what clears it. */
  readonly onSelect?: (() => void) | undefined
}

interface Row {
  /** An icon or a small drawing. It stands where others have their tick, and gives way to one of its own. */
  readonly icon?: ReactNode
  /** Ends or destroys something, and therefore stands last. */
  readonly final?: boolean | undefined
  readonly hint?: string | undefined
  /** Why the row may not act now. */
  readonly refused?: string | undefined
  readonly 'data-guide'?: string | undefined
  readonly 'data-testid'?: string | undefined
}

export interface MenuAct extends Row {
  readonly label: ReactNode
  readonly onSelect: () => void
  /** As this platform writes it. */
  readonly shortcut?: string | undefined
  readonly detail?: ReactNode
  /** Absent for an act that has no tick. */
  readonly checked?: boolean | undefined
  /** The tick is one choice of a set. */
  readonly radio?: boolean | undefined
  /** The tick is drawn in a box. */
  readonly box?: boolean | undefined
  /** Opens in a window of its own. */
  readonly href?: string | undefined
  /** The address opens in place of this page instead. */
  readonly sameTab?: boolean | undefined
  readonly holds?: readonly MenuHold[] | undefined
}

export interface Submenu extends Row {
  readonly label: string
  readonly items: readonly MenuEntry[]
}

export type MenuEntry = MenuAct | Submenu | { readonly line: true } | { readonly heading: string }

/** The entries as a menu shows them: what is final last, behind a line. */
export function orderedEntries(entries: readonly MenuEntry[]): readonly MenuEntry[] {
  const last = entries.filter(isFinal)
  const others = entries.filter((entry) => !isFinal(entry))
  if (last.length === 0 || others.length === 0) return entries

  const lined = 'line' in (others.at(-1) ?? {})
  return [...others, ...(lined ? [] : [{ line: true } as const]), ...last]
}

function isFinal(entry: MenuEntry): boolean {
  return 'final' in entry && entry.final === true
}
