const MODALS = ['[role="dialog"][aria-modal="true"]', '[role="alertdialog"]', '.kit-dialog'].join()

/** Whether a dialog waits for its answer; what lies under it takes no keys. */
export function modalUp(): boolean {
  return [...document.querySelectorAll(MODALS)].some((modal) => !modal.closest('[aria-hidden="true"]'))
}

/** Whether a dialog is up that asks for an answer, and not only something to read. */
export const formUp = (): boolean => document.querySelector('.kit-dialog form') !== null

/** Tells that dialogs may have come or gone. Answers how to stop. */
export function onModals(told: () => void): () => void {
  const watch = new MutationObserver(told)
  watch.observe(document.body, { childList: true })
  return () => watch.disconnect()
}

/** Whether a page stands over the views. */
export function placePageUp(): boolean {
  return document.querySelector('[data-place-page]') !== null
}
