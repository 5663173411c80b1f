interface Laid {
  readonly texts: readonly string[]
  readonly scopes: readonly string[]
}

const SHOWN = 8
const at = (id: string) => document.querySelector<HTMLInputElement>(`#${id}`)!

/** A plain scan of the same texts, and plain rows with the same words. */
function lay({ texts, scopes }: Laid): void {
  const searched = texts.map((text) => ({ text, folded: text.toLowerCase() }))
  at('search').addEventListener('input', () => {
    const sought = at('search').value.toLowerCase()
    const found = searched.filter(({ folded }) => folded.includes(sought)).slice(0, SHOWN)
    at('hits').replaceChildren(...found.map(({ text }) => row(text)))
  })

  const show = (names: readonly string[]) => at('scopes').replaceChildren(...names.map(row))
  at('open').addEventListener('click', () => show(scopes))
  at('fold').addEventListener('click', () => show([]))
  at('find').addEventListener('input', () => {
    const sought = at('find').value.toLowerCase()
    show(scopes.filter((name) => name.toLowerCase().includes(sought)))
  })
}

function row(text: string): HTMLElement {
  const made = document.createElement('li')
  made.textContent = text
  return made
}

Object.assign(window, { lay })
