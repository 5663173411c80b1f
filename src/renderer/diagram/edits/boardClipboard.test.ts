/*
 * Checks copying and pasting from end to end: a selection is serialized from a board, the copies
 * get places, and `after` gives the model and board that the edit leaves. One set of records
 * serves most tests, and two tests build boards of their own where the room has to be tight or the
 * board belongs to an application.
 */
import { expect, test } from 'vitest'

import { rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'

import { after, element, flow, landscape, openBoard } from '../../../../test/drivers/openBoard.ts'
import { type ClipboardPayload, namedAsCopies, pasteClipboard, serializeSelection } from './boardClipboard.ts'
import type { OpenBoard } from './boardEdit.ts'
import { copiesAside, copiesPutDown, pasteOffsetFor } from './copyPlaces.ts'

/**
 * Made to be awkward: `landed` stands before `pays`, which it refines, `bank` carries a `ref`, and
 * `api` has no card on the first board.
 */
const records = {
  elements: [
    element('crm', 'application', { name: 'CRM' }),
    element('bank', 'application', { name: 'Bank', ref: 'finance' }),
    element('web', 'component', { name: 'Web', parentId: 'crm' }),
    element('api', 'component', { name: 'Api', parentId: 'crm' }),
  ],
  relations: [
    flow('landed', 'web', 'bank', { refines: 'pays' }),
    flow('pays', 'crm', 'bank'),
    flow('inside', 'web', 'api'),
  ],
  diagrams: [
    landscape('board', {
      groups: [{ id: 'sales', name: 'Sales' }],
      members: [
        { id: 'crm', zone: 'landscape', group: 'sales' },
        { id: 'bank', zone: 'externalSystems' },
        { id: 'web' },
      ],
      geometry: {
        nodes: [
          { id: 'crm', x: 300, y: 200 },
          { id: 'bank', x: 1460, y: 150, width: 190 },
          { id: 'web', x: 600, y: 200 },
        ],
        groups: [{ id: 'sales', x: 280, y: 180, width: 300, height: 300 }],
      },
    }),
    landscape('other'),
    landscape('inside', { kind: 'container', applicationElementId: 'crm' }),
  ],
}
const [open, other, inside] = [0, 1, 2].map((which) => openBoard(records, which))
const putDown = (board: OpenBoard, payload: ClipboardPayload, x: number, y: number) =>
  after(board, pasteClipboard(board, copiesPutDown(board.diagram, payload, { x, y })))
/**
 * Asks for four elements but gets three, since `api` is not placed there. The line `inside` drops
 * out with it, as it needs both of its ends.
 */
const copied = serializeSelection(open!.model, open!.diagram, ['web', 'bank', 'crm', 'api'])!

test('copies stand beside the originals as elements of this scope, with the lines between them', () => {
  const named = namedAsCopies(copied, open!.model, (name) => `${name} 2`)
  const edit = pasteClipboard(open!, copiesPutDown(open!.diagram, named, { x: 226, y: 0 }))
  const { model, diagram } = after(open!, edit)
  // The first four elements are the originals, so the slice leaves the copies in the order of the
  // records. None of them keeps a `ref`.
  const [crm, bank, web] = model.elements.slice(4)

  expect(model.elements.slice(4)).toEqual([
    element('crm-2', 'application', { name: 'CRM 2' }),
    element('bank-2', 'application', { name: 'Bank 2' }),
    element('web-2', 'component', { name: 'Web 2', parentId: 'crm-2' }),
  ])
  // The order is turned round against the records: `pays` has to be created first, because
  // `landed` refines its copy.
  const [pays, landed] = model.relations.slice(3)
  expect(pays).toMatchObject({ sourceId: crm?.id, targetId: bank?.id })
  expect(landed).toMatchObject({ sourceId: web?.id, targetId: bank?.id, refines: pays?.id })
  // Three original cards come first. Moved by 226, `crm` goes from 300 to 526 and `bank` from 1460
  // to 1686, both keeping their height on the board.
  expect(placedNodes(diagram).slice(3, 5)).toEqual([
    { id: 'crm-2', zone: 'landscape', x: 526, y: 200 },
    { id: 'bank-2', zone: 'externalSystems', x: 1686, y: 150, width: 190 },
  ])
  expect(edit?.selection).toEqual({
    elementIds: ['crm-2', 'bank-2', 'web-2'],
    connectionIds: [pays?.id, landed?.id],
    domainGroups: [],
  })
})

test('copies step aside where they would hide a card, and belong to the band and the group in which they lie', () => {
  const crm = serializeSelection(open!.model, open!.diagram, ['crm'])!
  // The placement still bears the id `crm`, because new ids are given only on pasting.
  const aside = (x: number, y: number) => copiesAside(open!, crm, { x, y }).placements[0]
  expect(aside(0, 300)).toEqual({ id: 'crm', x: 300, y: 500, zone: 'landscape' })
  // The landscape ends at 1430.
  expect(aside(2000, 300)?.x).toBe(1202)
  // Beside it, where it would hide another card, and then above or below both.
  expect(aside(226, 0)).not.toMatchObject({ y: 200 })

  const landed = (x: number, y: number) => placedNodes(putDown(open!, crm, x, y).diagram).at(-1)
  // The box of `sales` reaches from y 180 to 480. A copy at y 340 has its middle inside, one at y
  // 600 lies below it.
  expect([landed(0, 140)?.group, landed(0, 400)?.group]).toEqual(['sales', undefined])
  // 300 + 1200 puts the card at x 1500, past the end of the landscape.
  expect(landed(1200, 0)?.zone).toBe('externalSystems')
})

test('where the landscape is full it grows for copies, and those in a band go along with it', () => {
  // Four cards stand in two columns and two rows. Of the canvas width of 840 the bands take 120
  // each, which leaves 600 for the landscape.
  const ids = Array.from({ length: 4 }, (_, i) => `app-${i}`)
  const full = openBoard({
    elements: [...ids, 'bank'].map((id) => element(id, 'application')),
    diagrams: [
      landscape('board', {
        members: [
          ...ids.map((id) => ({ id, zone: 'landscape' as const })),
          { id: 'bank', zone: 'externalSystems' },
        ],
        geometry: {
          nodes: [
            ...ids.map((id, i) => ({ id, x: 160 + (i % 2) * 260, y: 130 + Math.floor(i / 2) * 150 })),
            { id: 'bank', x: 720, y: 120, width: 120 },
          ],
          canvas: { width: 840, height: 520 },
          zones: { inputChannels: { size: 120 }, externalSystems: { size: 120 } },
        },
      }),
    ],
  })
  const both = serializeSelection(full.model, full.diagram, ['app-0', 'bank'])!
  const { diagram } = after(full, pasteClipboard(full, copiesAside(full, both, { x: 226, y: 0 })))
  const [app, bank] = placedNodes(diagram).slice(-2)
  // The second column starts at 160 + 260 = 420, so a copy beyond 620 stands to the right of both.
  expect(app?.x).toBeGreaterThan(160 + 260 + 200)
  expect(diagram.geometry?.canvas?.width).toBeGreaterThan(840)
  // Measured against the grown board, as the band has moved outwards with the wider canvas.
  expect(bank?.x).toBeGreaterThanOrEqual(zoneRect('externalSystems', diagram.geometry ?? {}).x)
})

test('on the board of an application, copies of its containers stay in it and all others beside it', () => {
  const board = openBoard({
    elements: [
      element('crm', 'application'),
      element('web', 'component', { parentId: 'crm' }),
      element('desk', 'actor'),
    ],
    diagrams: [
      landscape('inside', {
        kind: 'container',
        applicationElementId: 'crm',
        members: ['crm', 'web', 'desk'].map((id) => ({ id })),
        geometry: {
          nodes: [
            { id: 'crm', x: 0, y: 0, width: 520, height: 360 },
            { id: 'web', x: 56, y: 56 },
            { id: 'desk', x: -200, y: 56 },
          ],
        },
      }),
    ],
  })
  const both = serializeSelection(board.model, board.diagram, ['web', 'desk'])!
  const [web, desk] = copiesAside(board, both, { x: 226, y: 0 }).placements
  // 56 + 226 = 282 still lies within the application, so the offset is taken as asked.
  expect(web).toEqual({ id: 'web', x: 282, y: 56 })
  const application = { x: 0, y: 0, width: 520, height: 360 }
  // As asked, `desk` would land at x -200 + 226 = 26, inside the application, where an actor does
  // not belong.
  expect(rectsIntersect(application, { ...desk!, width: 150, height: 56 })).toBe(false)
})

test('copies leave behind what another board does not have', () => {
  // The corner is made of the smallest x, 300 from `crm`, and the smallest y, 150 from `bank`. The
  // offset is therefore -200 and -50, which brings `crm` to 100 and 150.
  const { x, y } = pasteOffsetFor(copied, { x: 100, y: 100 })
  expect(placedNodes(putDown(other!, copied, x, y).diagram)[0]).toEqual({
    id: 'crm-2',
    zone: 'inputChannels',
    x: 100,
    y: 150,
  })

  const container = serializeSelection(open!.model, open!.diagram, ['web'])!
  const pasted = putDown(inside!, container, 0, 0)
  // Its parent was not copied along, so the application of the open board becomes the parent.
  expect(pasted.model.elements.at(-1)).toMatchObject({ id: 'web-2', parentId: 'crm' })
  // No line is added, since `web` was copied without the other end of any.
  expect(pasted.model.relations).toHaveLength(3)
  expect(serializeSelection(open!.model, open!.diagram, ['api'])).toBeUndefined()
})
