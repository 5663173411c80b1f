import { expect, test } from 'vitest'

import { quickjsSandbox } from './quickjsSandbox.ts'
import type { CallAnswered, RunRequest } from './scriptRun.ts'

const limits = { memoryBytes: 32 * 1024 * 1024, stackBytes: 65_536, cpuMs: 30_000, wallMs: 60_000 }
const methods = ['elements.list', 'elements.add', 'search']
const { run } = quickjsSandbox

/** The value or the reason. */
async function ended(script: string, asked: Partial<RunRequest> = {}) {
  const call = async (method: string, args: string, scope?: string): Promise<CallAnswered> => {
    if (method === 'elements.add') return { refusal: 'agent.unknownId', message: 'no such scope' }
    return { value: JSON.stringify({ method, args: JSON.parse(args), scope }) }
  }
  const outcome = await run({ script, methods, limits, call, ...asked })
  return 'result' in outcome ? JSON.parse(outcome.result) : outcome
}

test('a script calls out, in the scope that it names, and returns what it makes of the answers', async () => {
  const script = `
    const here = await bk.elements.list({ kind: 'actor' })
    const [there, found] = await Promise.all([bk.in('sales').elements.list(), bk.in('').search()])
    return [here, there.scope, found.scope, typeof fetch, typeof require, typeof setTimeout]`
  const here = { method: 'elements.list', args: { kind: 'actor' }, scope: 'care' }
  const nothing = 'undefined'
  expect(await ended(script, { scope: 'care' })).toEqual([here, 'sales', '', nothing, nothing, nothing])
})

test('a script has ended once all that it began has', async () => {
  const script = `
    const found = []
    for (const each of [1, 2]) void (async () => {
      await bk.search()
      await bk.search()
      found.push(each)
    })()
    return found`
  expect(await ended(script)).toEqual([1, 2])
})

test.each([
  ['return', null],
  [
    'try { await bk.elements.add() } catch ({ refusal, message }) { return [refusal, message] }',
    ['agent.unknownId', 'no such scope'],
  ],
  ['await bk.elements.add()', { thrown: 'Refusal: no such scope' }],
  ['JSON.stringify = () => "{"; Object.freeze = null; return bk.in("x") && { whole: true }', { whole: true }],
  ['bk.elements.list = null; return typeof bk.elements.list', 'function'],
  ['await bk.elements.lst()', { thrown: expect.stringContaining('bk.elements.lst is not there') }],
  ['return [await bk, bk.element]', { thrown: expect.stringContaining('bk.element is not there') }],
  ['return 1 +', { thrown: expect.stringContaining('SyntaxError') }],
  ['throw { code: 1 }', { thrown: '{"code":1}' }],
  ['throw 1n', { thrown: '1' }],
  ['const dive = () => dive(); dive()', { limit: 'stack' }],
  ['const all = []; for (;;) all.push("x".repeat(100000) + all.length)', { limit: 'memory' }],
  ['const all = []; for (;;) all.push(new ArrayBuffer(1000000))', { limit: 'memory' }],
  ['const all = []; for (;;) all.push({ each: [1] })', { limit: 'memory' }],
  ['const all = []; for (;;) try { for (;;) all.push([1, 2]) } catch {}', { limit: 'memory' }],
])('%s', async (script, outcome) => {
  expect(await ended(script)).toEqual(outcome)
})

test('a script that does not end is stopped, whatever it catches', async () => {
  const quick = { limits: { ...limits, cpuMs: 50, wallMs: 300 } }
  expect(await ended('for (;;) try { for (;;) {} } catch {}', quick)).toEqual({ limit: 'cpu' })
  expect(await ended('await bk.search(); for (;;) {}', quick)).toEqual({ limit: 'cpu' })
  expect(await ended('await new Promise(() => {})', quick)).toEqual({ limit: 'wall' })
  const call = async () => ({ stop: 'calls' }) as const
  expect(await ended('await bk.search()', { call })).toEqual({ limit: 'calls' })
})
