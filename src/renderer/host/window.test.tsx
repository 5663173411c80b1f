/*
 * Covers the window around the page: room for the system's buttons, the help window, and undo in a
 * focused field. Host and browser functions are stubbed, and results are read from real elements
 * or from the recorded calls.
 */
import { expect, onTestFinished, test, vi } from 'vitest'

import { browserHostControls } from './hostControls.ts'
import { showWindowArea, watchWindowArea } from './watchWindowArea.ts'

test('the bar leaves room for the buttons of macOS, but not in full screen', async () => {
  let change: (fullScreen: boolean) => void = () => {}
  vi.stubGlobal('desktop', {
    platform: 'darwin',
    window: {
      isFullScreen: async () => true,
      // Keeps the listener so that the test can play the host; the assignment's value, a function,
      // also serves as the remover.
      onFullScreen: (listener: typeof change) => (change = listener),
    },
  })
  const root = document.createElement('div')
  const look = () => [
    root.style.getPropertyValue('--window-controls-w'),
    root.hasAttribute('data-window-drag'),
  ]

  watchWindowArea((area) => showWindowArea(root, area))
  // The area is first shown as not full screen, before the host's answer of true arrives and takes
  // the room away.
  expect(look()).toEqual(['78px', true])
  await vi.waitFor(() => expect(look()).toEqual(['', false]))
  change(false)
  expect(look()).toEqual(['78px', true])
})

test.each([
  { where: 'a browser tab', isDesktop: false, windows: ['tolmar-help', '_blank'] },
  { where: 'the desktop', isDesktop: true, windows: ['tolmar-help'] },
])('help that gets no window of its own in $where', ({ isDesktop, windows }) => {
  const asked: unknown[] = []
  // Answering null plays a blocked window, which makes a browser tab try once more with '_blank'.
  vi.stubGlobal('open', (_address: string, name: string) => (asked.push(name), null))
  browserHostControls(isDesktop).openHelp('help/')
  expect(asked).toEqual(windows)
})

test('a field with the focus takes the undo, and nothing else does', () => {
  const execCommand = vi.fn()
  Object.assign(document, { execCommand })
  // Object.assign is not undone by vitest, so the property is deleted by hand.
  onTestFinished(() => void Reflect.deleteProperty(document, 'execCommand'))
  document.body.innerHTML =
    '<input id="name"><input id="done" type="checkbox"><textarea id="note"></textarea>'
  const takes = ['name', 'done', 'note'].map((id) => {
    document.getElementById(id)?.focus()
    return browserHostControls(false).editInField('undo')
  })
  expect(takes).toEqual([true, false, true])
  // Three fields but two calls: the checkbox takes no text, so it is turned down before the
  // command runs.
  expect(execCommand).toHaveBeenCalledTimes(2)
})
