import { TYPED_IN } from '../drafts/boxWrittenIn.ts'

const CHOOSES_BY_LETTER = '[role="menu"], [role="listbox"], [role="combobox"]'

/** Whether what is pressed there is typed, so that no plain key means anything else. */
export function takesText(target: EventTarget | null): boolean {
  if (!(target instanceof HTMLElement)) return false
  if (target.isContentEditable || target.matches(`select, ${TYPED_IN}`)) return true
  return !(target instanceof HTMLInputElement) && target.closest(CHOOSES_BY_LETTER) !== null
}
