import { expect, test } from 'vitest'

import { allMarked, firstMarked, markedAround } from './posterMarks.ts'

test('what is drawn is found by its id, whatever the id is made of', () => {
  const odd = 'a"]\n, *'
  const stage = document.createElement('div')
  for (const id of [odd, 'b', odd]) {
    const press = stage.appendChild(document.createElement('button'))
    press.setAttribute('data-element-id', id)
    press.append(document.createElement('span'))
  }
  const [first, other, last] = stage.querySelectorAll('button')
  expect(firstMarked(stage, 'data-element-id', odd)).toBe(first)
  expect(allMarked(stage, 'data-element-id', new Set([odd]))).toEqual([first, last])
  expect(markedAround(other!.firstElementChild!, 'data-element-id')).toEqual({ id: 'b', node: other })
  expect(markedAround(stage, 'data-element-id')).toBeUndefined()
})
