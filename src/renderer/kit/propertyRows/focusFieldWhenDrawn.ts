let waiting: AbortController | undefined

/** Its panel may still have to be loaded. Whoever does something else meanwhile is not taken away from that. */
export function focusFieldWhenDrawn(field: string, focus: (name: string) => boolean = focusField): void {
  waiting?.abort()
  if (focus(field)) return
  const over = new AbortController()
  waiting = over
  const { signal } = over
  const stop = () => over.abort()
  const drawing = new MutationObserver(() => focus(field) && stop())
  drawing.observe(document.body, { childList: true, subtree: true })
  signal.addEventListener('abort', () => drawing.disconnect())
  for (const act of ['keydown', 'pointerdown'])
    document.addEventListener(act, stop, { capture: true, signal })
}

/** The name may come from an address or an agent, so it is compared and never made part of a selector. */
function focusField(name: string): boolean {
  const fields = [...document.querySelectorAll<HTMLElement>('[data-field]')]
  // A view under a page shows the fields of another element.
  const drawn = fields.find((field) => field.dataset['field'] === name && !field.closest('[inert]'))
  drawn?.focus()
  return drawn !== undefined
}
