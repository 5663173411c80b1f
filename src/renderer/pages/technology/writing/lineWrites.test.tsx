import { expect, test } from 'vitest'

import { element, landscape } from '#test/drivers/openBoard.ts'
import { openWorkspace, type WorkspaceOptions } from '#test/drivers/openWorkspace.tsx'

import { useLineWrites } from './useLineWrites.ts'

type Writes = ReturnType<typeof useLineWrites>

const uses = (sourceId: string, more: object = {}) => ({
  id: `${sourceId}-log`,
  type: 'uses' as const,
  sourceId,
  targetId: 'log',
  ...more,
})
const log = element('log', 'platformService')

/** "crm" is kept in "it", "shop" and the log here. */
async function open({ hosted = [], ...options }: WorkspaceOptions & { hosted?: readonly string[] } = {}) {
  const drawn: { writes?: Writes } = {}
  const Probe = () => {
    Object.assign(drawn, { writes: useLineWrites(landscape('tech', { asOf: '2030-06-01' })) })
    return null
  }
  const workspace = await openWorkspace(
    {
      elements: [
        log,
        element('shop', 'application'),
        element('crm', 'application', { ref: 'it' }),
        ...['hall', 'works', 'yard'].map((id) => element(id, 'platform')),
      ],
      relations: [
        uses('crm'),
        uses('shop', { validUntil: '2029-12-31' }),
        ...hosted.map((targetId) => ({
          id: `on-${targetId}`,
          type: 'hostedOn' as const,
          sourceId: 'shop',
          targetId,
          validFrom: '2026-01-01',
        })),
      ],
    },
    { others: { it: { elements: [element('crm', 'application')] } }, children: <Probe />, ...options },
  )
  const write = (does: (writes: Writes) => ReturnType<Writes['setUse']>) =>
    workspace.act(() => does(drawn.writes!))
  const lines = async () => [
    workspace.model().relations.map(({ id }) => id),
    ((await workspace.stored('it'))?.model.relations ?? []).map(({ sourceId, targetId }) => [
      sourceId,
      targetId,
    ]),
  ]
  return { ...workspace, write, lines }
}

test('an application kept elsewhere says there what it uses, and undo takes it back there', async () => {
  const { write, lines, stored, act } = await open()
  const { undo } = await write(({ setUse }) => setUse('crm', 'log', true))
  expect(await lines()).toEqual([['crm-log', 'shop-log'], [['crm', 'log']]])
  expect((await stored('it'))?.model.elements).toContainEqual(
    expect.objectContaining({ id: 'log', ref: 'sales' }),
  )
  expect(await write(({ setUse }) => setUse('crm', 'log', true))).toEqual({})

  const off = await write(({ setUse }) => setUse('crm', 'log', false))
  expect(await lines()).toEqual([['shop-log'], []])
  await act(() => off.undo?.())
  await expect.poll(lines).toEqual([['shop-log', 'crm-log'], [['crm', 'log']]])
  await act(() => undo?.())
  await expect.poll(async () => (await lines())[1]).toEqual([])
})

test('a line that has ended counts as none, and is left as it was', async () => {
  const { write, lines, command } = await open()
  expect(await write(({ setUse }) => setUse('shop', 'log', false))).toEqual({})
  await write(({ setUse }) => setUse('shop', 'log', true))
  expect((await lines())[0]).toHaveLength(3)
  command('undo')
  expect((await lines())[0]).toEqual(['crm-log', 'shop-log'])
})

test.each([
  { platform: 'yard', left: ['hall', 'yard'] },
  { platform: 'hall', left: ['hall'] },
  { platform: undefined, left: ['hall'] },
])('of two platforms the shown one gives way to $platform, and comes back with its days', async (row) => {
  const { write, model, act } = await open({ hosted: ['hall', 'works'] })
  const hosted = () => model().relations.filter(({ type }) => type === 'hostedOn')
  const before = hosted()
  const { undo } = await write(({ setHost }) => setHost('shop', row.platform))
  expect(hosted().map(({ targetId }) => targetId)).toEqual(row.left)
  await act(() => undo?.())
  await expect.poll(hosted).toEqual(before)
})

test('a refusal elsewhere says where and why, and offers no undo', async () => {
  const { write } = await open({ closed: ['it'] })
  const answer = await write(({ setUse }) => setUse('crm', 'log', true))
  expect(answer.refused).toContain('“it”: Nothing was written')
  expect(answer.undo).toBeUndefined()
})
