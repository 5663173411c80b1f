import { expect, test } from 'vitest'

import { blockRefusal, nextLevel, withChapters, withoutCapability } from './blockFields.ts'

const capability = { id: 'send', text: 'Send' }
const context = { id: 'mail', name: 'Mail ', needs: { send: 3 } } as const
const solution = { id: 'own', name: 'Own', sort: 'inHouse', status: 'candidate' } as const
const block = { kind: 'buildingBlock', capabilities: [capability], contexts: [context], sbbs: [solution] }

test.each<{ what: string; element: object; refused?: true }>([
  { what: 'a whole block', element: block },
  { what: 'a block without lists', element: { kind: 'buildingBlock' } },
  { what: 'an actor without lists', element: { kind: 'actor' } },
  { what: 'an actor with an empty list', element: { kind: 'actor', capabilities: [] }, refused: true },
  { what: 'two rows of one id', element: { ...block, sbbs: [solution, solution] }, refused: true },
  { what: 'a row without an id', element: { ...block, sbbs: [{ ...solution, id: '' }] }, refused: true },
  { what: 'a blank text', element: { ...block, capabilities: [{ id: 'send', text: ' ' }] }, refused: true },
  { what: 'a need of nothing listed', element: { ...block, capabilities: [] }, refused: true },
  {
    what: 'a need past the last level',
    element: { ...block, contexts: [{ ...context, needs: { send: 5 } }] },
    refused: true,
  },
  { what: 'an unknown sort', element: { ...block, sbbs: [{ ...solution, sort: 'x' }] }, refused: true },
  { what: 'rows that are no list', element: { ...block, contexts: { length: 1 } }, refused: true },
  {
    what: 'needs that are missing',
    element: { ...block, contexts: [{ id: 'a', name: 'A' }] },
    refused: true,
  },
])('$what', ({ element, refused }) => {
  expect(blockRefusal(element as Parameters<typeof blockRefusal>[0])).toBe(refused && 'command.badBlock')
})

test('levels go round both ways', () => {
  expect([nextLevel(4), nextLevel(0, -1), nextLevel(1)]).toEqual([0, 4, 2])
})

test.each([
  { document: ' ', after: '## Mail\n\nLetters\n\n## Chat\n' },
  { document: 'Intro\n\n', after: 'Intro\n\n## Mail\n\nLetters\n\n## Chat\n' },
  { document: 'Intro\n  ## Mail \n', after: 'Intro\n  ## Mail\n\n## Chat\n' },
  { document: '## Chat\n## Mail\n\n', after: '## Chat\n## Mail\n\n' },
])('the contexts without a chapter in $document get one', ({ document, after }) => {
  const chat = { id: 'chat', name: 'Chat', needs: {} }
  expect(withChapters(document, [{ ...context, description: ' Letters ' }, chat])).toBe(after)
})

test('a capability leaves the needs, and contexts without it stay the same', () => {
  const other = { ...context, needs: {} }
  const left = withoutCapability([context, other], 'send')
  expect(left[0]?.needs).toEqual({})
  expect(left[1]).toBe(other)
})
