const PRODUCT_NAME = 'Brackwyn Redidizev'

/** Names where the person is, from the screen outwards. A name that says the same as one before it is left out. */
export function windowTitleFor(organisation: string, scope = '', here = '', before = ''): string {
  const names = [here, scope, organisation].map((name) => name.trim()).filter((name) => name !== '')
  const title = [...new Set([...names, PRODUCT_NAME])].join(' — ')
  return before ? `${before} · ${title}` : title
}

export function showWindowTitle(...names: Parameters<typeof windowTitleFor>): void {
  document.title = windowTitleFor(...names)
}
