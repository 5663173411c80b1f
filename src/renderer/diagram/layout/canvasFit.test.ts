import { expect, test, vi } from 'vitest'

import { settleBoard } from './canvasFit.ts'

test('a canvas settles where it holds what it needs with its own bands', () => {
  const deep = { zones: { actors: { size: 1000 } } }
  const { canvas, sizes, settled } = settleBoard(
    ({ actors }) => ({ width: 1000, height: 800 + actors }),
    deep,
    'board',
  )
  expect(settled).toBe(true)
  expect(canvas.height).toBe(800 + sizes.actors)
  expect(settleBoard(() => ({ width: 0, height: 0 }), {}, 'board').canvas).toEqual({
    width: 840,
    height: 520,
  })
})

test('a canvas that does not settle is answered with a warning', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  let width = 900
  const restless = () => ({ width: (width = 1900 - width), height: 600 })
  expect(settleBoard(restless, {}, 'board').settled).toBe(false)
  expect(warn).toHaveBeenCalledOnce()
})
