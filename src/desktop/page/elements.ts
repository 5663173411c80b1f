type Properties<T> = Partial<Omit<T, 'attributes'>>

/** An element with its properties, ARIA ones included, and what stands in it. */
export function element<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  properties: Properties<HTMLElementTagNameMap[K]> = {},
  ...content: (Node | string)[]
): HTMLElementTagNameMap[K] {
  const made = Object.assign(document.createElement(tag), properties)
  made.append(...content)
  return made
}

/** A button that only a person presses: a script of the page must not answer for them. */
export function button(
  label: string,
  press: () => void,
  properties: Properties<HTMLButtonElement> = {},
): HTMLButtonElement {
  const made = element('button', { type: 'button', ...properties }, label)
  made.addEventListener('click', (event) => {
    if (event.isTrusted) press()
  })
  return made
}
