import {
  type BoardSelection,
  selectConnection,
  selectDomainGroup,
  selectElement,
} from '../edits/boardSelection.ts'

/** What stands on a board and can hold the focus. */
export interface ItemUnderFocus {
  readonly kind: 'edge' | 'group' | 'node'
  readonly id: string
}

/** What a person means by Enter or Space on a board. */
export type EnterIntent =
  | { readonly kind: 'select'; readonly selection: BoardSelection }
  | { readonly kind: 'connect'; readonly targetId: string }

const ITEMS = [
  { kind: 'node', selector: '.react-flow__node', id: 'data-id' },
  { kind: 'edge', selector: '.react-flow__edge', id: 'data-id' },
  { kind: 'group', selector: '[data-group]', id: 'data-group' },
] as const

/** What a person presses or writes in by itself, also where it lies inside a card. */
const OWN_CONTROL = 'button, a[href], input, textarea'

export function focusedItem(target: EventTarget | null): ItemUnderFocus | undefined {
  if (!(target instanceof Element) || target.closest(OWN_CONTROL)) return undefined
  for (const { kind, selector, id } of ITEMS) {
    const found = target.closest(selector)?.getAttribute(id)
    if (found) return { kind, id: found }
  }
  return undefined
}

export function keyboardIntent(
  { key, shiftKey, target }: Pick<KeyboardEvent, 'key' | 'shiftKey' | 'target'>,
  selection: BoardSelection,
  connectFrom?: string,
): EnterIntent | undefined {
  const item = key === 'Enter' || key === ' ' ? focusedItem(target) : undefined
  if (!item) return undefined
  const { kind, id } = item
  if (connectFrom !== undefined) return kind === 'node' ? { kind: 'connect', targetId: id } : undefined
  if (kind === 'edge') return { kind: 'select', selection: selectConnection(id) }
  if (kind === 'group') return { kind: 'select', selection: selectDomainGroup(id) }
  if (!shiftKey) return { kind: 'select', selection: selectElement(id) }

  const held = selection.elementIds
  const elementIds = held.includes(id) ? held.filter((each) => each !== id) : [...held, id]
  return { kind: 'select', selection: { ...selection, elementIds } }
}
