import { expect, test } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { storedForm, type StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { idPolicy, idsIn } from '#renderer/model/lists/ids.ts'
import { translator } from '#shared/words/translate.ts'
import { openSession } from '#test/drivers/openSession.ts'
import { element, line } from '#test/drivers/smallRecords.ts'

import { posterActions } from './posterActions.ts'
import { newElement, sheetActions, type SheetGiven } from './sheetActions.ts'

const fn = (id: string, more: object = {}) => element(id, { kind: 'function', ...more })

function open(sheet: Partial<StoredDiagram> = {}, relations: readonly object[] = []) {
  const elements = [
    fn('serve', { order: 1 }),
    fn('buy', { order: 2 }),
    fn('bill', { parentId: 'serve', order: 1 }),
    fn('call', { parentId: 'serve', order: 2 }),
    fn('visit', { parentId: 'serve', order: 3 }),
    element('team', { kind: 'actor' }),
    element('trip', { kind: 'step' }),
  ]
  const drawn = { id: 'sheet', kind: 'sheet', name: '', members: [], geometry: { nodes: [] }, ...sheet }
  const live = openSession({ elements, relations, diagrams: [drawn] } as unknown as StoredModel)
  const current = () => storedForm(live.indexed())
  const at = {
    session: {
      indexed: live.indexed,
      dispatch: live.dispatch.bind(live) as never,
      current,
      ids: idPolicy(() => idsIn(current())),
      undo() {},
      redo() {},
    },
    s: translator('en'),
    sheetId: 'sheet',
    makeId: (prefix: string) => `${prefix}-new`,
  }
  return {
    ...sheetActions(at),
    poster: posterActions(at),
    live,
    sheet: () => current().diagrams[0]!,
    held: (id: string) => live.indexed().elements.get(id),
    links: () => current().relations,
    namesUnder: (parentId?: string) =>
      current()
        .elements.filter((each) => each.kind === 'function' && each.parentId === parentId)
        .toSorted((one, other) => (one.order ?? 9) - (other.order ?? 9))
        .map(({ name }) => name),
  }
}

test('functions are made and moved in their order, each time in one step', () => {
  const { addElement, moveElement, updateElement, namesUnder, live, sheet } = open({
    geometry: { nodes: [], cells: [{ id: 'call', col: 1, row: 1 }] },
  })
  addElement({ kind: 'function', name: ' Write ', parentId: 'serve' })
  moveElement('bill', 1)
  moveElement('Write', 1)
  expect(namesUnder('serve')).toEqual(['call', 'bill', 'visit', 'Write'])
  updateElement('call', { parentId: 'bill' })
  updateElement('visit', { parentId: 'bill' })
  expect(namesUnder('bill')).toEqual(['call', 'visit'])
  expect(sheet().geometry?.cells ?? []).toEqual([])
  expect(live.dispatched).toHaveLength(4)
})

test('a new area is drawn beside those that the sheet already draws', () => {
  const { addArea, sheet } = open()
  const area = addArea('')
  expect(sheet().areas).toEqual(['serve', 'buy', area])
})

test('a journey goes onto a sheet without one, and a lane comes with its first step', () => {
  const { addJourney, addLane, sheet, held } = open()
  const journey = addJourney({ journey: 'Move in', phase: 'Before' })!
  addJourney({ journey: 'Move out', phase: 'Before' })
  expect(sheet().journeyId).toBe(journey)
  const step = held(addLane({ name: 'Crew', outside: true, phaseId: 'before', stepName: 'Go' })!)
  expect(step).toMatchObject({ parentId: 'before', lane: 'crew' })
  expect(held('crew')).toMatchObject({ kind: 'actor', outside: true })
})

test('what is deleted leaves its sheet, and what holds others stays', () => {
  const { removeElement, held, sheet } = open({ areas: ['serve', 'buy'], journeyId: 'trip', lanes: ['team'] })
  for (const id of ['serve', 'buy', 'trip', 'team']) removeElement(id)
  expect(held('serve')).toBeDefined()
  expect(sheet()).toMatchObject({ areas: ['serve'], lanes: [] })
  expect(sheet().journeyId).toBeUndefined()
})

test('a link that has ended does not keep people from linking again', () => {
  const past = line('supports', 'crm', 'bill', { validUntil: '2020-01-01' })
  const { setCoverage, poster, links } = open({}, [past])
  const link = { type: 'supports', sourceId: 'crm', functionId: 'bill' } as const
  expect(setCoverage({ ...link, on: true })).toBe(false)
  expect(setCoverage({ ...link, on: true, day: '2030-01-01' })).toBe(true)
  poster.cover(['bill', 'call'], 'crm', '2030-01-01')
  expect(links()).toHaveLength(3)
  expect(setCoverage({ ...link, on: false, day: '2030-01-01' })).toBe(true)
  expect(links().map(({ id }) => id)).toContain(past.id)
})

test('a team by its name answers for functions and steps, and only functions say so on the poster', () => {
  const { poster, sheet, links, live } = open()
  expect(poster.team(['bill', 'trip'], { name: ' team ' })).toBe('team')
  expect([sheet().labels, links().length, live.dispatched.length]).toEqual([['bill'], 2, 1])
  poster.showLabel('bill', false)
  expect(sheet().labels).toBeUndefined()
  expect(poster.team(['bill'], { name: 'Crew' })).toBe('crew')
})

test('an item that was refused has no id', () => {
  const { poster, live } = open()
  const place = { x: 1, y: 2, width: 30, height: 40 }
  expect(poster.addItem({ kind: 'note' }, place)).toBe('item-new')
  live.closed = true
  expect(poster.addItem({ kind: 'note' }, place)).toBeUndefined()
})

test('the first layout takes back all that was placed by hand', () => {
  const { poster, sheet } = open({ geometry: { nodes: [], cells: [{ id: 'bill', col: 0, row: 0 }] } })
  const place = { id: 'serve', x: 1, y: 1, width: 9, height: 9 }
  const layout = { width: 9, height: 9, bandRows: 1, blocks: [place], waiting: [], placed: false } as const
  poster.place(layout, new Map([['serve', place]]))
  // The tile that stood there makes room.
  poster.cell('call', { col: 0, row: 0 })
  expect(sheet().geometry).toMatchObject({ nodes: [{ id: 'serve' }], cells: [{ id: 'call' }] })
  poster.firstLayout()
  const { nodes, cells = [], groups = [] } = sheet().geometry!
  expect([nodes, cells, groups]).toEqual([[], [], []])
})

test('two people who each make a capability at one moment name two capabilities, not one', () => {
  const made = () => {
    const session = { current: () => ({ elements: [] }), ids: idPolicy(() => []) }
    const given = { session, s: (key: string) => key } as unknown as SheetGiven
    return newElement(given, { kind: 'function', name: 'New capability', parentId: 'area' }).id
  }
  expect(made()).not.toBe(made())
})
