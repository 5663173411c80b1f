import { expect, test } from 'vitest'

import { folded, recordsNaming, withRecord } from './changedMap.ts'

test('every version of a list stays as it was, whatever is changed after it', () => {
  const first = new Map([
    ['a', 1],
    ['b', 2],
  ])
  const second = withRecord(first, 'a', 10)
  const third = withRecord(second, 'b', undefined)
  const fourth = withRecord(third, 'a', 11)
  const branch = withRecord(second, 'c', 3)

  const versions = [first, second, third, fourth, branch]
  const rows = [{ a: 1, b: 2 }, { a: 10, b: 2 }, { a: 10 }, { a: 11 }, { a: 10, b: 2, c: 3 }]
  expect(versions.map((map) => Object.fromEntries(map))).toEqual(rows)
  expect(versions.map((map) => Object.fromEntries(folded(map)))).toEqual(rows)
  expect(versions.map((map) => [map.size, map.get('a'), map.has('b')])).toEqual([
    [2, 1, true],
    [2, 10, true],
    [1, 10, false],
    [1, 11, false],
    [3, 10, true],
  ])
})

test('a list may be changed while somebody walks through it', () => {
  let list = withRecord(new Map([['a', 1]]), 'b', 2)
  for (const [id, record] of list) list = withRecord(withRecord(list, id, undefined), `${id}${id}`, record)
  expect(Object.fromEntries(list)).toEqual({ aa: 1, bb: 2 })
})

test('every version finds the records that name something in it', () => {
  const line = (...ends: string[]) => ({ ends })
  const endsOf = ({ ends }: { ends: readonly string[] }) => ends
  const first = new Map([
    ['ab', line('a', 'b')],
    ['bb', line('b', 'b')],
  ])
  const found = () => versions.map((map) => recordsNaming(map, endsOf, 'b').length)
  const versions: ReadonlyMap<string, { ends: string[] }>[] = [first]
  expect(found()).toEqual([2])
  versions.push(withRecord(first, 'bb', line('c', 'd')))
  versions.push(withRecord(versions[1]!, 'ab', undefined))
  versions.push(withRecord(folded(versions[2]!), 'cb', line('c', 'b')))
  expect(found()).toEqual([2, 1, 0, 1])
})
