/** Our dialogs and readers, and the pages that fill the window. */
const MODALS = '.kit-modal > [role="dialog"]'
/** The guide's own question, to which its card does not give way. */
export const QUESTION = '[data-guide="learn.confirm"]'

/** The dialog on top, which takes the keys and presses from all under it: the guide has to stand inside. */
export function modalOnTop(): Element | null {
  return [...document.querySelectorAll(MODALS)].findLast((modal) => !modal.matches(QUESTION)) ?? null
}

/** Whether the person is busy with a dialog or a menu. What is only read keeps nobody from going on. */
export function isBusyElsewhere(): boolean {
  return [...document.querySelectorAll('.MuiModal-root')].some(
    (layer) =>
      !layer.closest('[aria-hidden="true"]') &&
      !layer.querySelector(`${QUESTION}, .kit-window, .kit-preview`) &&
      !isGone(layer),
  )
}

/** A menu that closes stays for a moment. */
const isGone = (layer: Element) => getComputedStyle(layer).visibility === 'hidden'
