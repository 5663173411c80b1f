import type { MessageView } from '../shellMessages.ts'
import { button, element } from './elements.ts'
import { report } from './host.ts'
import { showModal } from './surface.ts'

/** Asks the person; answers how to withdraw the question. */
export function askMessage(asked: MessageView): () => void {
  const { id, type, title, message, detail, buttons, checkbox } = asked
  const answer = (pressed: number) => {
    take()
    report({ answered: id, button: pressed })
  }

  const box = element('dialog', { className: 'box', role: 'alertdialog', ariaLabel: title ?? message })
  box.dataset.type = type
  const said = element('div', { className: 'said', id: 'said' })
  if (title !== undefined) said.append(element('strong', {}, message))
  if (detail) said.append(element('p', {}, detail))
  box.setAttribute('aria-describedby', said.id)
  box.append(element('h2', {}, title ?? message))
  if (said.hasChildNodes()) box.append(said)

  if (checkbox) {
    const tick = element('input', { type: 'checkbox', checked: checkbox.checked })
    tick.addEventListener('change', (event) => {
      if (event.isTrusted) report({ ticked: id, checked: tick.checked })
    })
    box.append(element('label', { className: 'tick' }, tick, checkbox.label))
  }

  // The one that Enter presses stands last, as in every dialog of the pages.
  const order = buttons.map((_, index) => index).filter((index) => index !== asked.default)
  box.append(
    element(
      'footer',
      {},
      ...[...order.toReversed(), asked.default].map((index) => {
        const isDefault = index === asked.default
        return button(buttons[index] ?? '', () => answer(index), {
          className: isDefault ? 'primary' : '',
          autofocus: isDefault,
        })
      }),
    ),
  )
  const take = showModal(box, () => answer(asked.cancel))
  return take
}
