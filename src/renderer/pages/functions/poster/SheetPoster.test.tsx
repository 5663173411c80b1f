import { fireEvent, render, screen } from '@testing-library/react'
import { createRef } from 'react'
import { expect, test, vi } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { readSheet } from '#renderer/model/sheets/readSheet.ts'
import { scopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { DEFAULT_TRANSLATE as s } from '#shared/words/translate.ts'
import { element, line, unit } from '#test/drivers/smallRecords.ts'

import { sheetResponsible } from '../answers/sheetResponsible.ts'
import { whoOf } from '../answers/whoReading.ts'
import { lensValue } from '../lenses/lensValue.ts'
import type { PosterHandle, SheetReading } from './posterTypes.ts'
import { SheetPoster } from './SheetPoster.tsx'

const DAY = '2030-06-01'
const fn = (id: string, more: object = {}) => element(id, { kind: 'function', ...more })
const model = {
  name: '',
  elements: [
    fn('Trade'),
    fn('Sell', { parentId: 'Trade' }),
    fn('Buy', { parentId: 'Trade' }),
    fn('Ship', { parentId: 'Trade' }),
    unit('ops', { scopes: ['shops', 'web'] }),
    unit('it', { scopes: ['web'] }),
    element('guests', { kind: 'actor' }),
  ],
  relations: [
    line('assigned', 'ops', 'Sell'),
    line('assigned', 'it', 'Sell'),
    line('assigned', 'it', 'Buy'),
    line('assigned', 'guests', 'Ship'),
  ],
  diagrams: [],
} as unknown as StoredModel

const index = indexScopes([{ path: '', model }])
const on = scopeOnDay({ index, scope: '', model, day: DAY })
const go = vi.fn<() => void>()
const responsible = sheetResponsible({ index, scope: '', model, day: DAY, s, nameOfScope: (path) => path })
const reading: SheetReading = {
  lens: 'who',
  day: DAY,
  on,
  nameOf: (id) => id,
  valueOf: (each) => lensValue(each, 'who', { on, day: DAY, retiring: () => false, scales: [] }),
  who: whoOf({ on, responsible, asked: true, go }),
  ownerLabel: () => undefined,
}
const sheet: StoredDiagram = {
  id: 'sheet',
  kind: 'sheet',
  name: 'What we do',
  members: [],
  geometry: {
    nodes: [],
    cells: [
      { id: 'Sell', col: 1, row: 0 },
      { id: 'Buy', col: 40, row: 0 },
    ],
  },
}
const laidOut = readSheet(sheet, on)

function poster() {
  const onSelect = vi.fn<(id: string | undefined) => void>()
  const handle = createRef<PosterHandle>()
  render(<SheetPoster ref={handle} {...{ sheet, laidOut, reading, onSelect }} />)
  return {
    onSelect,
    handle,
    tile: (name: string) => screen.getByRole('button', { name: RegExp(`^${name},`) }),
  }
}

test('a press selects what it names, and the poster itself nothing; a drag selects neither', () => {
  const { onSelect, tile } = poster()
  fireEvent.click(tile('Sell'))
  fireEvent.click(screen.getByRole('region', { name: 'Poster' }))
  expect(onSelect.mock.calls).toEqual([['Sell'], [undefined]])

  fireEvent.pointerDown(tile('Buy'), { clientX: 10, clientY: 10 })
  fireEvent.pointerMove(tile('Buy'), { clientX: 16, clientY: 10, buttons: 1 })
  fireEvent.pointerUp(tile('Buy'))
  fireEvent.click(tile('Buy'))
  expect(onSelect).toHaveBeenCalledTimes(2)
  fireEvent.keyDown(tile('Buy'), { key: 'Enter' })
  fireEvent.click(tile('Buy'))
  expect(onSelect).toHaveBeenLastCalledWith('Buy')
  fireEvent.pointerDown(tile('Sell'))
  fireEvent.pointerUp(tile('Sell'))
  fireEvent.click(tile('Sell'))
  expect(onSelect).toHaveBeenLastCalledWith('Sell')
})

test('who answers for a tile leads to where they work', () => {
  const { onSelect, tile } = poster()
  const labelOf = (name: string) => tile(name).querySelector('[data-tile-label]')!
  expect(['Sell', 'Ship'].map((name) => labelOf(name).textContent.trim())).toEqual(['ops +1', 'guests'])

  fireEvent.click(labelOf('Buy'))
  expect(go).toHaveBeenLastCalledWith({ scope: 'web', page: 'home' })
  expect(onSelect).not.toHaveBeenCalled()
  fireEvent.click(labelOf('Ship'))
  expect(onSelect).toHaveBeenLastCalledWith('Ship')
  fireEvent.click(labelOf('Sell'))
  expect(screen.getAllByRole('menuitem')).toHaveLength(3)
})

test('a tile keeps the place that it was given while its area has room for that', () => {
  const { tile } = poster()
  expect(['Sell', 'Buy', 'Ship'].map((name) => tile(name).style.gridColumn)).toEqual(['2 / span 1', '', ''])
})

test('the page steers the poster by its handle', () => {
  const { handle } = poster()
  handle.current?.focus('Buy')
  expect(document.activeElement?.getAttribute('data-element-id')).toBe('Buy')
  expect(handle.current?.page()?.width).toBe(1860)
})
