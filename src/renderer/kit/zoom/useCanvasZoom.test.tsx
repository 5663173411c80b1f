/*
 * Mounts canvases by the hook with mock targets, fires keys, pointer and wheel at them, and reads
 * which target was called. Boxes and the `ResizeObserver` are faked, so a test has to say where a
 * canvas lies before anything that measures it. The list of live canvases and the flag for the
 * host's keys belong to the module and outlast a single test.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { setHostOwnsZoomKeys, zoomCanvasInUse } from './canvasInUse.ts'
import { type CanvasZoomOptions, useCanvasZoom } from './useCanvasZoom.ts'

const board = { go: vi.fn<() => void>(), by: vi.fn<() => void>(), pan: vi.fn<(dx: number) => void>() }
/**
 * Has no `pan`, which a target may go without.
 */
const chart = { go: vi.fn<() => void>(), by: vi.fn<() => void>() }

interface CanvasProps extends CanvasZoomOptions {
  readonly name: string
  readonly target: typeof board | typeof chart
}

function Canvas({ name, target, ...options }: CanvasProps) {
  return (
    <div ref={useCanvasZoom(target, options)} data-testid={name}>
      <input aria-label={`${name} search`} />
    </div>
  )
}

/** Nothing is laid out here, so each canvas is told where it lies. */
function lies(name: string, left: number) {
  const box = { left, top: 0, right: left + 400, bottom: 300, width: 400, height: 300 }
  screen.getByTestId(name).getBoundingClientRect = () => box as DOMRect
}

/**
 * The callbacks given to the fake observers. Calling them stands for a change of size.
 */
const watched: (() => void)[] = []
beforeEach(() => {
  for (const heard of [board.go, board.by, board.pan, chart.go, chart.by]) heard.mockClear()
  watched.length = 0
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(tell: () => void) {
        watched.push(tell)
      }
      observe() {}
      disconnect() {}
    },
  )
})
// The flag is shared by the module: left on, it would keep Cmd and Ctrl keys from every canvas in
// the tests that follow.
afterEach(() => setHostOwnsZoomKeys(false))

const mod = { ctrlKey: true }

test('keys zoom the canvas in use about the pointer, or the only one that is seen', () => {
  const { rerender } = render(<Canvas name="board" target={board} />)
  lies('board', 100)
  fireEvent.keyDown(document.body, { key: '=', ...mod })
  expect(board.go).toHaveBeenLastCalledWith('in', undefined)

  rerender(
    <>
      <Canvas name="board" target={board} />
      <Canvas name="chart" target={chart} />
    </>,
  )
  lies('board', 100)
  lies('chart', 500)
  board.go.mockClear()
  // Two canvases are seen now and neither is in use, so it is not clear which one is meant and
  // none moves.
  fireEvent.keyDown(document.body, { key: '=', ...mod })
  expect([board.go, chart.go].map(({ mock }) => mock.calls.length)).toEqual([0, 0])

  // The chart begins at 500, so 510 on the screen is 10 within it. The pointer also settles which
  // canvas is meant.
  fireEvent.pointerMove(screen.getByTestId('chart'), { clientX: 510, clientY: 20 })
  fireEvent.keyDown(document.body, { key: '0', ...mod })
  expect(chart.go).toHaveBeenCalledWith('home', { x: 10, y: 20 })
  expect(board.go).not.toHaveBeenCalled()
})

test('keys without Cmd or Ctrl are for the canvas only where nobody types, and where it has them', () => {
  const { rerender } = render(<Canvas name="board" target={board} />)
  const surface = screen.getByTestId('board')
  // Puts the board in use, so that the next key can fail only because it is typed into a field.
  fireEvent.pointerMove(surface)
  fireEvent.keyDown(screen.getByLabelText('board search'), { key: '=' })
  expect(board.go).not.toHaveBeenCalled()
  // With Shift the key arrives as "!", and only `code` still tells that it was the 1.
  fireEvent.keyDown(surface, { key: '!', code: 'Digit1', shiftKey: true })
  expect(board.go).toHaveBeenCalledOnce()
  rerender(<Canvas name="board" target={board} plainKeys={false} />)
  // The new option has to reach the listener that is already attached. The count stays at one.
  fireEvent.keyDown(surface, { key: '=' })
  expect(board.go).toHaveBeenCalledOnce()
})

test('where the menu bar has the keys, they come as its commands', () => {
  render(<Canvas name="board" target={board} />)
  lies('board', 0)
  setHostOwnsZoomKeys(true)
  // `fireEvent` answers false once the default is prevented, so true means that the hook left the
  // key alone.
  expect(fireEvent.keyDown(document.body, { key: '=', ...mod })).toBe(true)
  expect(board.go).not.toHaveBeenCalled()
  expect(zoomCanvasInUse('in')).toBe(true)
  expect(board.go).toHaveBeenCalledOnce()
})

test('behind a dialog no canvas is zoomed', () => {
  render(
    <>
      <Canvas name="board" target={board} />
      <div role="dialog" aria-modal="true">
        <button type="button">Done</button>
      </div>
    </>,
  )
  lies('board', 0)
  // The pointer alone would put the board in use, but the focus lies in a modal that does not
  // contain it, and that counts for more.
  fireEvent.pointerMove(screen.getByTestId('board'))
  screen.getByText('Done').focus()
  expect(zoomCanvasInUse('in')).toBe(false)
})

test('the wheel zooms with Ctrl held, and scrolls without', () => {
  render(<Canvas name="board" target={board} />)
  const turn = (ctrlKey: boolean) => {
    // A mouse event brings the place and the Ctrl key; the deltas are added by hand.
    const wheel = new MouseEvent('wheel', { clientX: 30, clientY: 40, ctrlKey, cancelable: true })
    return fireEvent(screen.getByTestId('board'), Object.assign(wheel, { deltaY: -100, deltaMode: 0 }))
  }
  // Without Ctrl the default stands and the page may scroll. With it the default is prevented and
  // the board zooms.
  expect([turn(false), turn(true)]).toEqual([true, false])
  expect(board.by.mock.calls).toEqual([[1.1, { x: 30, y: 40 }]])
})

test('the drawing stays where it is when a panel opens beside it', () => {
  render(<Canvas name="board" target={board} />)
  const measure = (left: number) => {
    lies('board', left)
    for (const tell of watched) tell()
  }
  // The first measure only notes the place. The second is off by 0.3, less than half a pixel, so
  // nothing is panned, yet 0.3 becomes the new place. From there to 240.3 is 240, and the drawing
  // is panned back by as much.
  measure(0)
  measure(0.3)
  expect(board.pan).not.toHaveBeenCalled()
  measure(240.3)
  expect(board.pan.mock.calls).toEqual([[-240]])
})
