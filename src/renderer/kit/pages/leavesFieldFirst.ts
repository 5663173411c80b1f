import { TYPED_IN } from '../drafts/boxWrittenIn.ts'

const COMPLETION_BOX = '.MuiAutocomplete-root'

/** Escape in a field that one types in leaves the field only: the page around it takes the focus. */
export function leavesFieldFirst({ target }: { readonly target: EventTarget | null }): boolean {
  if (!(target instanceof HTMLElement)) return false
  if (!target.matches(TYPED_IN) && !target.closest(COMPLETION_BOX)) return false

  const around = target.closest<HTMLElement>('[role="dialog"], [data-place-page]')
  if (around) around.focus({ preventScroll: true })
  else target.blur()
  return true
}
