import { useRef } from 'react'

export interface ListTicks {
  /** The ticked rows. Rows can be ticked only where the caller keeps the ticks. */
  checked?: ReadonlySet<string> | undefined
  /** Told the whole new set. */
  onCheckedChange?: ((checked: ReadonlySet<string>) => void) | undefined
}

export interface Ticks {
  readonly checked: ReadonlySet<string>
  clear(): void
  /** Exactly the rows that show. */
  all(): void
  row(id: string, range: boolean): void
  /** A row left and the row reached by a move that ticks. */
  reach(left: string, reached: string): void
  group(rows: readonly string[]): void
}

export function useTicks({ checked, onCheckedChange }: ListTicks, visible: readonly string[]) {
  const anchor = useRef<string>(undefined)
  if (!checked || !onCheckedChange) return undefined

  const set = (rows: Iterable<string>) => onCheckedChange(new Set(rows))
  const ticks: Ticks = {
    checked,
    clear: () => set([]),
    all: () => set(visible),
    row(id, range) {
      const from = visible.indexOf(anchor.current ?? id)
      const to = visible.indexOf(id)
      if (range && anchor.current !== undefined && from >= 0 && to >= 0) {
        return set([...checked, ...visible.slice(Math.min(from, to), Math.max(from, to) + 1)])
      }
      anchor.current = id
      set(checked.has(id) ? [...checked].filter((each) => each !== id) : [...checked, id])
    },
    reach(left, reached) {
      anchor.current ??= left
      set([...checked, left, reached])
    },
    group(rows) {
      const all = rows.every((id) => checked.has(id))
      const group = new Set(rows)
      set(all ? [...checked].filter((id) => !group.has(id)) : [...checked, ...rows])
    },
  }
  return ticks
}
