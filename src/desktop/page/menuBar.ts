import type { MenuBarView, MenuRow } from '../shellMessages.ts'
import { button, element } from './elements.ts'
import { report } from './host.ts'
import { surface } from './surface.ts'

/**
 * The application's menus over the page. With the mouse they leave the focus where it is, so that a command still
 * finds the field it is for; with the keyboard they take it, and the page is out of reach until they close.
 */
export class MenuBar {
  /** At rest, above everything that the page draws. */
  readonly #rest = element('div', { className: 'menu', popover: 'manual' })
  readonly #modal = element('dialog', { className: 'menu' })
  /** Lies over the page, frames of others included, and takes the press that closes the menus. */
  readonly #cover = element('div', { className: 'cover', hidden: true })
  readonly #bar = element('div', { className: 'bar', role: 'menubar' })
  #view: MenuBarView = { label: '', rows: [], isAlwaysShown: false }

  constructor() {
    this.#rest.append(this.#cover, this.#bar)
    this.#cover.addEventListener('pointerdown', () => this.close())
    // Otherwise a press would take the focus from the page.
    this.#rest.addEventListener('mousedown', (event) => event.preventDefault())
    this.#modal.addEventListener('cancel', (event) => {
      event.preventDefault()
      this.close()
    })
  }

  get isOpen(): boolean {
    return this.#modal.open || this.#lists().length > 0
  }

  draw(view: MenuBarView): void {
    this.#view = view
    this.#bar.ariaLabel = view.label
    this.#bar.replaceChildren(...view.rows.map((row) => this.#placeFor(row)))
    this.close()
  }

  /** From the keyboard: the first menu has the focus, and none is open. */
  open(): void {
    if (this.isOpen) this.close()
    else this.#focus(rowsIn(this.#bar)[0])
  }

  close(): void {
    for (const list of this.#lists()) shut(list)
    this.#cover.hidden = true
    this.#rest.append(this.#cover, this.#bar)
    // Gives the focus back to what had it.
    if (this.#modal.open) this.#modal.close()
    if (!this.#rest.isConnected) surface().append(this.#rest, this.#modal)
    this.#rest.togglePopover(this.#view.isAlwaysShown && this.#view.rows.length > 0)
  }

  /** Every key is the menu's while it is open. */
  press(event: KeyboardEvent): void {
    const list = this.#lists().at(-1)
    const rows = rowsIn(list ?? this.#bar)
    const at = rows.findIndex((row) => row.matches(':focus'))
    const current = rows[at]
    // The engine presses a row that has the focus; without one the key would reach the page's own field.
    if ((event.key === 'Enter' || event.key === ' ') && current) return

    event.preventDefault()
    const isNested = this.#lists().length > 1
    const next = () => this.#focus(rows[(at + 1) % rows.length])
    const previous = () => this.#focus(rows.at(at <= 0 ? -1 : at - 1))
    const unfold = () => current && this.#unfold(current, true)
    const acts: Record<string, () => void> = {
      ArrowDown: list ? next : unfold,
      ArrowUp: list ? previous : unfold,
      ArrowRight: () => (list && current?.ariaHasPopup ? unfold() : this.#goSideways(1)),
      ArrowLeft: () => (list && isNested ? this.#leave(list) : this.#goSideways(-1)),
      Home: () => this.#focus(rows[0]),
      End: () => this.#focus(rows.at(-1)),
      // A bar that kept the focus would take the next press from the page.
      Escape: () => (list && isNested ? this.#leave(list) : this.close()),
      Tab: () => this.close(),
      F10: () => this.close(),
    }
    const byLetter = () => {
      const after = [...rows.slice(at + 1), ...rows.slice(0, at + 1)]
      const found = after.find((row) => row.ariaLabel?.toLowerCase().startsWith(event.key.toLowerCase()))
      if (found) this.#focus(found)
    }
    ;(acts[event.key] ?? byLetter)()
  }

  #placeFor(row: MenuRow): HTMLElement {
    if (row.kind === 'separator') return element('hr')
    const act = () => (row.rows ? this.#toggle(made) : this.#choose(row))
    const made = button(row.label, act, {
      role: row.kind === 'radio' ? 'menuitemradio' : 'menuitem',
      ariaLabel: row.label,
      tabIndex: -1,
      ...(row.rows && { ariaHasPopup: 'menu', ariaExpanded: 'false' }),
      ...(row.kind === 'radio' && { ariaChecked: String(row.isChecked) }),
      ...(!row.isEnabled && { ariaDisabled: 'true' }),
    })
    shownBy.set(made, row)
    // A resting pointer enters whatever is drawn under it; only one that moves is followed.
    made.addEventListener('pointermove', () => this.#hover(made))
    return element('div', { className: 'place', role: 'none', hidden: !row.isVisible }, made)
  }

  /** Only in the bar does a second press close: within a menu, the pointer has unfolded the list on its way. */
  #toggle(owner: HTMLButtonElement) {
    const list = owner.nextElementSibling
    if (list && !owner.closest('.list')) shut(list)
    else this.#unfold(owner, this.#modal.open)
    this.#cover.hidden = !this.isOpen
  }

  #unfold(owner: HTMLButtonElement, takesFocus: boolean) {
    shutBeside(owner)
    const list = element('div', { className: 'list', role: 'menu', ariaLabel: owner.ariaLabel })
    for (const row of shownBy.get(owner)?.rows ?? []) {
      const place = this.#placeFor(row)
      const made = place.querySelector('button')
      const hint = row.rows ? '▸' : row.keys
      made?.prepend(element('span', { className: 'mark' }, row.isChecked ? '✓' : ''))
      if (hint) made?.append(element('kbd', {}, hint))
      if (hint && !row.rows) made?.setAttribute('aria-keyshortcuts', hint)
      list.append(place)
    }
    owner.ariaExpanded = 'true'
    owner.after(list)
    this.#cover.hidden = false
    if (takesFocus) this.#focus(rowsIn(list)[0])
  }

  /** An open menu follows the pointer; a closed bar does not. */
  #hover(row: HTMLButtonElement) {
    if (!this.isOpen || row.ariaDisabled) return
    if (this.#modal.open && !row.matches(':focus')) row.focus()
    if (row.ariaHasPopup && this.#lists().length > 0 && row.ariaExpanded === 'false') this.#unfold(row, false)
    else if (!row.ariaHasPopup) shutBeside(row)
  }

  #goSideways(by: number) {
    const tops = rowsIn(this.#bar)
    const at = tops.findIndex((top) => top.ariaExpanded === 'true' || top.matches(':focus'))
    const next = tops.at((at + by) % tops.length)
    const wasOpen = this.#lists().length > 0
    for (const list of this.#lists()) shut(list)
    this.#focus(next)
    if (wasOpen && next) this.#unfold(next, true)
  }

  #leave(list: HTMLElement) {
    const owner = list.previousElementSibling
    shut(list)
    if (owner instanceof HTMLElement) this.#focus(owner)
  }

  #choose(row: MenuRow) {
    if (!row.isEnabled) return
    this.close()
    report({ chose: row.id })
  }

  #focus(row: HTMLElement | undefined) {
    if (!this.#modal.open) {
      this.#modal.append(this.#cover, this.#bar)
      this.#modal.showModal()
    }
    row?.focus()
  }

  #lists(): HTMLElement[] {
    return [...this.#bar.querySelectorAll<HTMLElement>('.list')]
  }
}

const shownBy = new WeakMap<Element, MenuRow>()

/** The rows that can be pressed, without those of menus that they unfold. */
function rowsIn(menu: HTMLElement): HTMLButtonElement[] {
  const places = ':scope > .place:not([hidden]) > button:not([aria-disabled])'
  return [...menu.querySelectorAll<HTMLButtonElement>(places)]
}

function shut(list: Element) {
  if (list.previousElementSibling) list.previousElementSibling.ariaExpanded = 'false'
  list.remove()
}

function shutBeside(row: HTMLElement) {
  for (const list of row.parentElement?.parentElement?.querySelectorAll('.list') ?? []) shut(list)
}
