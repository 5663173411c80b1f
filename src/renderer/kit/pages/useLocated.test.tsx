/*
 * Tests on a simulated clock how long useLocated looks for a record and keeps it ringed, and
 * checks that locatedSelector copes with awkward ids.
 */
import { act, render, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { locatedSelector, useLocated } from './useLocated.ts'

function openPage() {
  vi.useFakeTimers()
  const page = document.createElement('main')
  const scrolled = vi.fn<(id: string) => void>()
  const selected = vi.fn<(id: string) => void>()
  const { result } = renderHook(() => useLocated(page, selected))
  return {
    selected,
    scrolled,
    located: () => result.current.locatedId,
    locate: (id: string) => act(() => result.current.locate(id)),
    wait: (ms: number) => act(() => void vi.advanceTimersByTime(ms)),
    // Adds the element only when called, so a test can let a record appear after it was located.
    // The replaced scrollIntoView reports the id instead of scrolling.
    draw(id: string) {
      const element = document.createElement('p')
      element.dataset['elementId'] = id
      element.scrollIntoView = () => scrolled(id)
      page.append(element)
    },
  }
}

// The search ends after 3000 ms: an element drawn at 2000 is still found, one drawn at 3100 is
// not.
test.each([
  { after: 2000, scrolled: 1 },
  { after: 3100, scrolled: 0 },
])('a record that is drawn after $after ms is brought into view $scrolled times', ({ after, scrolled }) => {
  const page = openPage()
  page.locate('billing')
  page.wait(after)
  page.draw('billing')
  page.wait(1000)
  expect(page.selected.mock.calls).toEqual([['billing']])
  expect(page.scrolled).toHaveBeenCalledTimes(scrolled)
})

test('the next record takes the ring at once, and keeps it for its full time', () => {
  const page = openPage()
  page.locate('billing')
  page.wait(2900)
  page.locate('crm')
  // By now 5800 ms have passed since 'billing' was located, so its timer would have cleared the
  // ring had the second locate not stopped it.
  page.wait(2900)
  expect(page.located()).toBe('crm')
  page.wait(100)
  expect(page.located()).toBeUndefined()
})

test.each(['a\\b', 'a\nb', '1'])('the element of %j is found', (id) => {
  const { container } = render(<p data-element-id={id} />)
  expect(container.querySelector(locatedSelector(id))).toBe(container.firstChild)
})

// The quote and the bracket are escaped, so the whole id stays inside the attribute value.
test('an id cannot end the selector that looks for it', () => {
  expect(locatedSelector('a"], body')).toBe(String.raw`[data-element-id="a\"\]\,\ body"]`)
})
