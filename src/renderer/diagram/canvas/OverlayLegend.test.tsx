import { act, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { AspectStatus } from '#renderer/model/kinds/element.ts'
import type { ColourBand } from '#renderer/model/technology/colourBands.ts'
import { translator } from '#shared/words/translate.ts'

import { element, landscape } from '../../../../test/drivers/openBoard.ts'
import { boardFocus, BoardFocusContext } from '../focus/useBoardFocus.ts'
import { overlayBandLabel, overlayTitle } from '../viewSettings/overlayWords.ts'
import { BoardKey } from './BoardKey.tsx'
import { OverlayLegend } from './OverlayLegend.tsx'

const t = translator('en')
const band = (key: string, slot: number, given: Partial<ColourBand> = {}): ColourBand => ({
  key,
  slot,
  memberIds: [`app${slot}`],
  ...given,
})

test.each([
  { band: band('value:Sales', 0, { name: 'Sales' }), label: 'Sales' },
  { band: band('retiring', 0, { phase: 'retiring' }), label: 'Retiring' },
  { band: band('atRisk', 0, { status: 'atRisk' }), label: 'At risk' },
  { band: band('unset', 0, { status: 'unset' }), label: 'Not set' },
  { band: band('none', 1, { faded: true }), label: 'Not on it' },
  { band: band('unset', 1), label: 'Not set' },
  { band: band('none', 1), label: 'On none' },
])('a band of $band.key is called “$label”', ({ band: called, label }) => {
  expect(overlayBandLabel(called, t)).toBe(label)
})

test.each([
  { colourBy: 'vendor', title: 'Vendor' },
  { colourBy: 'one:p1', title: 'Mainframe' },
  { colourBy: 'one:gone', title: 'One platform or service' },
  { colourBy: 'aspect:security', title: 'Security' },
  { colourBy: 'aspect:gone', title: 'gone' },
])('a board coloured by $colourBy says “$title”', ({ colourBy, title }) => {
  const columns = [{ key: 'security', label: 'Security' }]
  expect(overlayTitle(colourBy, columns, t, [band('p1', 0, { name: 'Mainframe' })])).toBe(title)
})

test('pressing a colour brings its cards forward, until it is pressed again or the legend goes', async () => {
  const focus = boardFocus()
  const bands = Array.from({ length: 7 }, (_, slot) => band(`value:${slot}`, slot, { name: `Team ${slot}` }))
  const { unmount } = render(
    <BoardFocusContext value={focus}>
      <OverlayLegend colourBy="owner" bands={bands} aspectColumns={[]} onClose={() => {}} />
    </BoardFocusContext>,
  )
  const press = async (name: RegExp) => {
    await userEvent.click(screen.getByRole('button', { name }))
    return [...(focus.get()?.nodes ?? [])]
  }
  expect(await press(/Team 2/)).toEqual(['app2'])
  expect(await press(/Team 2/)).toEqual([])
  expect(await press(/Team 3/)).toEqual(['app3'])

  act(() => focus.set({ nodes: new Set(['hovered']), lines: new Set() }))
  expect(await press(/Team 3/)).toEqual(['app3'])
  unmount()
  expect(focus.get()).toBeNull()
})

test('the key of a board lists the statuses that its cards show on the day, if any', () => {
  const on = (id: string, status: AspectStatus, more = {}) =>
    element(id, 'application', { aspects: { security: { status } }, ...more })
  const elements = [
    on('crm', 'atRisk'),
    on('old', 'managed', { lifecycleDates: { retired: '2020-01-01' } }),
    element('new', 'application'),
  ]
  const model = { name: 'Sales', elements, relations: [], diagrams: [] }
  const board = landscape('b', {
    members: elements.map(({ id }) => ({ id })),
    aspectConfig: [{ key: 'security', label: 'Security' }],
  })
  const { container, rerender } = render(
    <BoardKey model={model} diagram={{ ...board, showAspects: false }} />,
  )
  expect(container.textContent).toBe('')
  rerender(<BoardKey model={model} diagram={board} />)
  const marks = [...container.querySelectorAll<SVGElement>('.kit-mark')].map((mark) => mark.dataset['kind'])
  expect(marks).toEqual(['risk', 'unset'])
  expect(screen.getByText('On: Security')).toBeTruthy()
})
