/*
 * Checks names, marks and cards by the elements they leave in the page. Where a name really breaks
 * is up to the styles, so the tests read the spans that bound its pieces.
 */
import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'

import { CanvasName } from './CanvasName.tsx'
import { Card } from './Card.tsx'
import { Mark } from './Mark.tsx'

/**
 * White space is missing here because it is drawn as bare text between the words.
 */
const words = (element: Element) =>
  [...element.querySelectorAll('.kit-name__word')].map((word) => word.textContent)

test.each([
  { name: 'Meter register', pieces: ['Meter', 'register'] },
  { name: 'Billing/Ledger/CRM', pieces: ['Billing/', 'Ledger/', 'CRM'] },
  { name: 'In and  out/', pieces: ['In', 'and', 'out/'] },
  { name: '  ', pieces: [] },
])('“$name” breaks at white space and after slashes only', (row) => {
  const { container } = render(<CanvasName text={row.name} />)
  expect(words(container)).toEqual(row.pieces)
  expect(container.textContent).toBe(row.name)
})

test.each([
  ['Beschwerdemanagement', 'Be-schwer-de-ma-na-ge-ment'],
  ['Vergunningaanvraag', 'Ver-gun-nin-gaanv-raag'],
])('“%s” may break as in %s, and is read and copied whole', (name, broken) => {
  const { container } = render(<CanvasName text={name} />)
  // The hyphens come from the join below only; the page holds the bare parts, so its text is still
  // the name.
  const parts = Array.from(container.querySelectorAll('.kit-name__part'), (part) => part.textContent)
  expect([parts.join('-'), container.textContent]).toEqual([broken, name])
})

test('a mark is named only where no words beside it are', () => {
  render(
    <>
      <Mark kind="risk" label="At risk" />
      <Mark kind="managed" />
    </>,
  )
  // The mark without a label has no `img` role and is hidden from assistive technology.
  expect(screen.getAllByRole('img').map((mark) => mark.dataset['kind'])).toEqual(['risk'])
})

test('a card says its states to its styles, and names the mark of the agent', () => {
  render(<Card name="Billing" data-testid="card" rail="#4c88d3" selected dimmed={false} agentChanged />)
  const card = screen.getByTestId('card')
  expect(card.getAttributeNames()).toEqual(expect.arrayContaining(['data-selected', 'data-rail']))
  // `false` has to become `undefined`: React would write `data-dimmed="false"`, and a style that
  // asks only for the attribute would match it.
  expect(card.hasAttribute('data-dimmed')).toBe(false)
  expect(card.style.getPropertyValue('--kit-card-rail')).toBe('#4c88d3')
  expect(screen.getByRole('img', { name: 'Changed by the agent' })).toBeTruthy()
})
