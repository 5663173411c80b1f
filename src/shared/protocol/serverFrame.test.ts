/*
 * Feeds serverFrame well-formed, damaged and foreign values and checks what is left of them. The
 * cases show the two ways in which a bad field is met: one that a frame needs makes the whole
 * frame undefined, while a lesser one is dropped or replaced.
 */
import { expect, test } from 'vitest'

import { serverFrame } from './serverFrame.ts'

const welcome = { type: 'welcome', protocol: 1, coreCommit: 'abc' }
const step = { scope: 'sales', seq: 3, stepId: 's', command: { type: 'x' }, by: 'ada', at: 5 }
/**
 * Thirty-two lowercase hex digits, the one form of trace id that is let through.
 */
const trace = 'ab'.repeat(16)

test.each([
  { what: 'nothing', value: null },
  { what: 'a text', value: 'welcome' },
  { what: 'a list', value: [{ type: 'people' }] },
  { what: 'a type of the language itself', value: { type: 'constructor' } },
  { what: 'a welcome of something else', value: { type: 'welcome', protocol: '1' } },
  { what: 'a step without a place in the order', value: { ...step, type: 'step', seq: -1 } },
  { what: 'an answer that names no step', value: { type: 'ack', stepId: 7, seq: 1 } },
  { what: 'a gap without a head', value: { type: 'gap', scope: 'sales', head: 1.5 } },
])('$what is no frame', ({ value }) => {
  expect(serverFrame(value)).toBeUndefined()
})

test('a greeting tells of nobody and of no scope unless it says so', () => {
  // The scope "b" is dropped because its count is a text, while "a" stays.
  const plain = serverFrame(
    JSON.parse(`{"type":"welcome","protocol":1,"coreCommit":"abc","seq":{"a":2,"b":"2"}}`),
  )
  expect(plain).toEqual({ ...welcome, you: null, seq: { a: 2 }, scopes: {} })
  // A scope may be called so.
  expect((plain as unknown as { seq: Record<string, unknown> }).seq.constructor).toBeUndefined()
})

test('a role that nobody here knows gives the least rights', () => {
  // An unknown role is treated in two ways: for the person it falls to viewer, but a grant that
  // has one is left out altogether, as is the bare text.
  const grants = [{ scope: 'sales', role: 'contributor' }, { scope: 'it', role: 'owner' }, 'all']
  const you = { name: 'Ada', role: 'owner', grants, password: 'x' }
  expect(serverFrame({ ...welcome, you })).toMatchObject({
    you: { name: 'Ada', role: 'viewer', grants: [{ scope: 'sales', role: 'contributor' }] },
  })
})

test('a step keeps its place however little of it reads', () => {
  // An empty byName is left out rather than kept as an empty text.
  expect(serverFrame({ type: 'step', ...step, byName: '', via: 'agent' })).toEqual({
    type: 'step',
    ...step,
    via: 'agent',
  })
  // The command is passed on as it came. The time lies beyond the latest possible date of 8.64e15
  // and so becomes 0.
  const broken = { type: 'step', scope: 'sales', seq: 4, stepId: 't', command: 'drop all', by: {}, at: 1e99 }
  expect(serverFrame(broken)).toEqual({ ...broken, by: '', at: 0 })
})

test('a refusal is about a step when it names one, else about the connection', () => {
  // The first reads as a full step, the second by its id alone, and the 7 is dropped.
  const competing = [step, { stepId: 'named' }, 7]
  expect(
    serverFrame({ type: 'refused', stepId: 's', refused: 'command.overlap', competing, traceId: trace }),
  ).toEqual({
    type: 'refused',
    stepId: 's',
    refused: 'command.overlap',
    competing: competing.slice(0, 2),
    traceId: trace,
  })
  // With no refused text the reason takes its place. The trace id in capitals is left out, but the
  // refusal stands.
  expect(serverFrame({ type: 'refused', stepId: 's', reason: 'auth', traceId: trace.toUpperCase() })).toEqual(
    {
      type: 'refused',
      stepId: 's',
      refused: 'auth',
    },
  )
  // Without a step the order is reversed: reason wins over refused.
  expect(serverFrame({ type: 'refused', refused: 'x', reason: 'auth' })).toEqual({
    type: 'refused',
    reason: 'auth',
  })
})

test('an index of which a part does not read counts as none', () => {
  const index = { from: '1', revision: '2', changed: [{ id: 'a' }], removed: ['b'] }
  // Removed counts only when it is exactly true, so the 1 is ignored; the second scope has no seq
  // or address and is dropped.
  const scopes = [{ id: 'a', seq: 1, address: 'sales', removed: 1 }, { id: 'c' }]
  expect(serverFrame({ type: 'scope', scopes, tree: true, index })).toEqual({
    type: 'scope',
    scopes: [{ id: 'a', seq: 1, address: 'sales' }],
    tree: true,
    index,
  })
  // The changed entry has no id, which costs the index but not the frame.
  expect(serverFrame({ type: 'scope', scopes: [], index: { ...index, changed: [{}] } })).toEqual({
    type: 'scope',
    scopes: [],
  })
})
