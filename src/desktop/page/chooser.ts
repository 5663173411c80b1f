import type { ChooserStep, ChooserView, Listing } from '../shellMessages.ts'
import { button, element } from './elements.ts'
import { report } from './host.ts'
import { showModal } from './surface.ts'

export interface Chooser {
  show(listing: Listing): void
  take(): void
}

/** Lets the person choose a folder, or where a file is saved. The host lists, makes and decides. */
export function openChooser({ id, title, name, words }: ChooserView): Chooser {
  const saves = name !== undefined
  let folder = ''
  let replaces = false
  const step = (next: ChooserStep) => report({ asked: id, ...next })

  const path = element('input', { spellcheck: false })
  const file = element('input', { spellcheck: false, value: name ?? '' })
  const made = element('input', { spellcheck: false })
  const places = element('ul', { className: 'places' })
  const note = element('p', { className: 'note', role: 'alert' })
  const chooses = button(saves ? words.save : words.choose, take, { className: 'primary' })
  const making = element(
    'div',
    { className: 'making', hidden: true },
    field(words.folderName, made, make),
    button(words.create, make, { className: 'edged' }),
  )
  const box = element(
    'dialog',
    { className: 'box wide', ariaLabel: title },
    element('h2', {}, title),
    ...(saves ? [field(words.fileName, file, take)] : []),
    field(words.folder, path, () => step({ goesTo: path.value })),
    places,
    making,
    note,
    element(
      'footer',
      {},
      button(words.newFolder, startMaking, { className: 'aside' }),
      button(words.cancel, cancel),
      chooses,
    ),
  )

  for (const typed of [file, path]) typed.addEventListener('input', () => ask(false))

  function take() {
    if (saves) step({ takes: file.value, inside: path.value, replaces })
    else step({ takes: path.value, inside: folder, replaces })
  }
  function startMaking() {
    making.hidden = !making.hidden
    ;(making.hidden ? path : made).focus()
  }
  function make() {
    if (made.value.trim() !== '') step({ makes: made.value, inside: path.value })
  }
  function cancel() {
    close()
    step({ cancels: true })
  }
  function ask(again: boolean, text = '') {
    replaces = again
    note.textContent = text
    chooses.textContent = again ? words.replace : saves ? words.save : words.choose
  }

  const close = showModal(box, cancel)
  if (saves) {
    file.focus()
    file.setSelectionRange(0, /\.[^.]*$/.exec(file.value)?.index ?? file.value.length)
  }

  return {
    take: close,
    show(listing) {
      ask(listing.replaces ?? false, listing.note)
      if (listing.folder === undefined) return
      // What had the focus is about to go.
      const wasInPlaces = places.matches(':focus-within')
      if (making.matches(':focus-within')) chooses.focus()
      folder = path.value = listing.folder
      making.hidden = true
      made.value = ''
      const go = (to: string, label: string) => button(label, () => step({ goesTo: to }))
      const rows = [
        ...(listing.above === undefined ? [] : [go(listing.above, words.folderAbove)]),
        ...(listing.folders ?? []).map((each) => go(each.path, each.name)),
        ...(listing.files ?? []).map((each) =>
          button(
            each,
            () => {
              file.value = each
              ask(false)
            },
            { className: 'file' },
          ),
        ),
      ]
      const none = listing.folders?.length || listing.files?.length ? [] : [words.noFolders]
      places.replaceChildren(
        ...rows.map((row) => element('li', {}, row)),
        ...none.map((text) => element('li', { className: 'none' }, text)),
      )
      places.scrollTop = 0
      if (wasInPlaces) rows[0]?.focus()
    },
  }
}

/** A form, since only its submission tells Enter from what an input method does with that key. */
function field(label: string, input: HTMLInputElement, entered: () => void): HTMLElement {
  const form = element('form', {}, element('label', { className: 'field' }, label, input))
  form.addEventListener('submit', (event) => {
    event.preventDefault()
    entered()
  })
  return form
}
