/*
 * Checks how agents lay out a poster: moving and aligning blocks, putting tiles into cells, adding
 * free notes and pictures, and going back to the first layout. Each test connects an agent to a
 * small scope with one sheet, changes it through tool calls and then reads the stored diagram. The
 * last one lands the command of `tidySheet` directly instead of calling a tool.
 */
import { expect, test } from 'vitest'

import { connectAgent, refusal } from '../../../../test/drivers/agentDriver.ts'
import { element } from '../../../../test/drivers/smallRecords.ts'
import { landCommand } from '../calls/landCommand.ts'
import { writeView } from '../session/toolView.ts'
import { tidySheet } from './placingOnSheet.ts'

/**
 * Has the 64 hex digits of a SHA-256 digest, so it passes as a content address, and it is the one
 * picture that the session lists.
 */
const PICTURE = `sha256:${'a'.repeat(64)}`

/**
 * Without a parent the function stands at the top and becomes an area, as `sell` and `care` do.
 */
const functionIn = (id: string, parentId?: string) =>
  element(id, { kind: 'function', ...(parentId && { parentId }) })

/** Two areas, one with a tile right below it and one with a grouping, and a stakeholder. */
const connect = (sheet: object = {}) =>
  connectAgent({
    scopes: {
      sales: {
        elements: [
          functionIn('sell'),
          functionIn('quote', 'sell'),
          functionIn('care'),
          functionIn('desk', 'care'),
          functionIn('answer', 'desk'),
          functionIn('greet', 'answer'),
          element('buyer', { kind: 'actor' }),
        ],
        diagrams: [{ id: 'sheet', kind: 'sheet', name: 'Sheet', members: [], ...sheet }],
      },
    },
    session: { images: () => [{ id: 'i', name: 'Shop', contentAddress: PICTURE }] as never },
  })
type Agent = Awaited<ReturnType<typeof connect>>

const geometry = (agent: Agent) => agent.model().diagrams[0]?.geometry

test('the first block that moves takes the whole poster along, and the next one moves alone', async () => {
  const agent = await connect()
  // Only the rail is asked to move, yet afterwards both areas have stored places too: until then
  // the sheet had no geometry, and the blocks that stay need a place to stay at.
  await agent.change('moveBy', { elementIds: ['rail'], dx: 8, dy: 0 })
  const before = geometry(agent)!
  expect(before).toMatchObject({ nodes: [{ id: 'care' }, { id: 'sell' }], groups: [{ id: 'rail', x: 8 }] })

  const said = await agent.change('placeNextTo', { elementId: 'care', anchorId: 'sell', side: 'below' })
  const [care, sell] = geometry(agent)!.nodes
  expect(sell).toEqual(before.nodes[1])
  // Below means the same left edge, and a top edge 10 under the bottom of the anchor.
  expect(care).toMatchObject({ x: sell!.x, y: sell!.y + sell!.height! + 10 })
  expect(said).not.toHaveProperty('overlaps')
  // Both blocks already share their left edge, so giving them the same top lays one over the
  // other. The change still lands, and the answer names the pair.
  expect(await agent.change('align', { elementIds: ['care', 'sell'], axis: 'top' })).toMatchObject({
    overlaps: [{ a: 'sell', b: 'care' }],
    note: expect.any(String),
  })
})

test('a block is never lower than what it holds, and a tile is put into a cell', async () => {
  const agent = await connect()
  // A height of 1 is raised to what the content needs, and the answer tells the height that was
  // stored, not the one asked for.
  const said = await agent.change('element.place', { id: 'sell', x: 400, y: 40, height: 1 })
  expect(geometry(agent)?.nodes.find(({ id }) => id === 'sell')?.height).toBe(said.height)
  expect(said.height).toBeGreaterThan(40)

  await agent.change('element.place', { id: 'quote', cell: { col: 1, row: 0, span: 1 } })
  // A span of 1 is not written into the cell.
  expect(geometry(agent)?.cells).toEqual([{ id: 'quote', col: 1, row: 0 }])
  // Null takes the tile out of its cell. It was the only one, so the whole list goes with it.
  await agent.change('element.place', { id: 'quote', cell: null })
  expect(geometry(agent)).not.toHaveProperty('cells')
})

// Each row breaks one rule, and the pattern tells that it was refused for that reason and not for
// another. `quote` is a tile because it lies right below an area and holds nothing; `desk` holds
// something and so is a grouping; `greet` lies too deep to be a tile.
test.each([
  ['element.place', { id: 'quote', x: 1, y: 1 }, /^quote is a tile/],
  ['element.place', { id: 'desk', x: 1, y: 1 }, /^desk is a grouping/],
  ['element.place', { id: 'sell', cell: { col: 0, row: 0 } }, /^sell is no tile/],
  ['element.place', { id: 'greet', cell: { col: 0, row: 0 } }, /^greet is no tile/],
  ['element.place', { id: 'sell', width: 0 }, /^"width" must be more than nothing$/],
  ['element.place', { id: 'sell', zone: 'landscape' }, /are a landscape's$/],
  ['moveBy', { elementIds: ['sell'], dx: -9000, dy: 0 }, /would make no poster/],
  ['posterItem.add', { kind: 'note', text: ' ' }, /^a note says something/],
  ['posterItem.add', { kind: 'note', text: 'x', width: -1 }, /^"width" must be more than nothing$/],
  ['posterItem.add', { kind: 'picture', image: PICTURE }, /"alt"$/],
  ['posterItem.add', { kind: 'picture', alt: 'x', image: 'sha256:1' }, /content address/],
] as const)('%s %j is refused', async (tool, args, detail) => {
  const agent = await connect()
  expect(await agent.call(tool, args)).toEqual(refusal('agent.badArguments', expect.stringMatching(detail)))
})

test('a free note finds a place clear of the blocks, is moved, reworded and taken off', async () => {
  const agent = await connect()
  const items = () => agent.model().diagrams[0]?.poster?.items
  const { id, x, y } = await agent.change('posterItem.add', { kind: 'note', text: ' By 2030 ' })
  // No place or size was given, so the tool chose both, and the answer tells the place that was
  // stored.
  expect(geometry(agent)?.items).toEqual([{ id, x, y, width: 220, height: 120 }])
  await agent.change('moveBy', { elementIds: [id], dx: 1, dy: 2 })
  // Moving a free note leaves `nodes` empty: unlike the move of a block, it does not fix the
  // places of the others.
  expect(geometry(agent)).toMatchObject({ nodes: [], items: [{ x: Number(x) + 1, y: Number(y) + 2 }] })

  expect(await agent.change('posterItem.update', { id, text: 'By 2031' })).toMatchObject({
    changed: ['text'],
  })
  expect(items()).toEqual([{ id, kind: 'note', text: 'By 2031' }])
  // Only a picture has an `alt`, so a note refuses it.
  expect(await agent.call('posterItem.update', { id, alt: 'x' })).toMatchObject({
    refusal: 'agent.badArguments',
  })
  await agent.change('posterItem.remove', { id })
  expect(items()).toBeUndefined()
})

test('a free note stands below a poster that fills its paper, and does not widen it', async () => {
  const agent = await connect({ paper: 'A3' })
  expect(await agent.change('posterItem.add', { kind: 'note', text: 'By 2030' })).toMatchObject({ x: 0 })
})

test('a picture is one of those that the scope has', async () => {
  const agent = await connect()
  const add = (image: string) => ({ kind: 'picture', image, alt: 'The shop', x: 0, y: 0 })
  const { id } = await agent.change('posterItem.add', add(PICTURE))
  expect(await agent.change('posterItem.update', { id, alt: 'Our shop' })).toMatchObject({ changed: ['alt'] })
  // Well formed but not among the scope's pictures, so it is refused as an unknown id and not as a
  // bad argument, which is what `sha256:1` gets.
  const other = `sha256:${'b'.repeat(64)}`
  expect(await agent.call('posterItem.add', add(other))).toMatchObject({ refusal: 'agent.unknownId' })
})

test('a poster goes back to its first layout, or only its tiles flow again', async () => {
  const agent = await connect({
    geometry: { nodes: [{ id: 'sell', x: 0, y: 0 }], cells: [{ id: 'quote', col: 1, row: 1 }] },
  })
  const tidy = (tiles: boolean) => {
    // Taken anew each time, because the command is worked out from the model in the view, and the
    // second run must start from what the first has landed.
    const view = writeView(agent.session, agent.shell)
    return landCommand(tidySheet({ tiles }, view.model.diagrams.get('sheet')!, view), agent.session, {})
  }
  // With `tiles` only the cells are dropped, and the block keeps its place; without it the places
  // of the blocks go as well.
  await tidy(true)
  expect(geometry(agent)).toEqual({ nodes: [{ id: 'sell', x: 0, y: 0 }] })
  await tidy(false)
  expect(geometry(agent)).toEqual({ nodes: [] })
})
