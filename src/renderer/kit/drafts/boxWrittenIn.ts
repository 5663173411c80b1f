/** The fields that a person types words in. */
export const TYPED_IN = [
  'textarea',
  '[contenteditable="true"]',
  `input${['checkbox', 'radio', 'button', 'submit', 'range', 'color', 'file']
    .map((type) => `:not([type="${type}"])`)
    .join('')}`,
].join(',')

let box: HTMLElement | undefined

/** The text box in which the person last typed, while it is on the page. */
export function boxWrittenIn(): HTMLElement | undefined {
  return box?.isConnected ? box : undefined
}

/** Whether the person is typing now: the box has the keyboard, and so has the window. */
export function isStillWriting(): boolean {
  return box !== undefined && box === document.activeElement && document.hasFocus()
}

/** What stands in the text box in which the person is typing now. */
export function textUnderCursor(): string | undefined {
  if (!box || !isStillWriting()) return undefined
  return 'value' in box ? String(box.value) : (box.textContent ?? '')
}

/** Watches for typing. Asked again it stays one watch, and it lasts as long as the page. */
export function listenForWriting(): void {
  document.addEventListener('input', remember, true)
}

function remember({ target }: Event) {
  if (target instanceof HTMLElement && target.closest(TYPED_IN)) box = target
}
