import type { AppWindow, MenuItem } from './runtime.ts'
import type { MenuRow } from './shellMessages.ts'

type Click = (from: AppWindow) => void

/** The menu as windows draw it, and what their rows do. Ids are never used twice, so a late press does no harm. */
export class Menu {
  rows: readonly MenuRow[] = []
  #clicks = new Map<number, Click>()
  #last = 0

  set(bar: readonly MenuItem[]): void {
    this.#clicks = new Map()
    this.rows = bar.map((item) => this.#row(item))
  }

  choose(id: number, from: AppWindow): void {
    this.#clicks.get(id)?.(from)
  }

  #row({ label, type, accelerator, keys, enabled, checked, visible, click, submenu }: MenuItem): MenuRow {
    const id = ++this.#last
    if (click) this.#clicks.set(id, click)
    return {
      id,
      kind: type ?? 'item',
      label: label ?? '',
      isEnabled: enabled ?? true,
      isChecked: checked ?? false,
      isVisible: visible ?? true,
      ...(accelerator !== undefined && { accelerator }),
      ...(keys !== undefined && { keys }),
      ...(submenu && { rows: submenu.map((item) => this.#row(item)) }),
    }
  }
}
