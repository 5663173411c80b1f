/*
 * Checks the life of a part that is loaded when needed: one fetch shared by its places, a new
 * attempt on request, a page reload when attempts keep failing, and early loading in idle moments.
 * Loaders, `fetch`, the reload and the idle callbacks are replaced, so each test decides what
 * arrives and when. `Page` prints its prop, which shows that props reach the loaded part.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { lazyPart } from './lazyPart.tsx'

interface Props {
  open: boolean
}

const Page = ({ open }: Props) => <p>The page is {open ? 'open' : 'closed'}</p>

test('a part is fetched once, for all its places', async () => {
  const load = vi.fn<() => Promise<typeof Page>>(() => Promise.resolve(Page))
  const Part = lazyPart<Props>(load, { fallback: () => <p>Arriving</p> })
  const { rerender } = render(
    <>
      <Part open />
      <Part open />
    </>,
  )
  expect(screen.getAllByText('Arriving')).toHaveLength(2)
  expect(await screen.findAllByText('The page is open')).toHaveLength(2)
  rerender(<Part open={false} />)
  expect(screen.getByText('The page is closed')).toBeTruthy()
  expect(load).toHaveBeenCalledTimes(1)
})

test('a part that did not arrive is fetched again when asked', async () => {
  const load = vi.fn<() => Promise<typeof Page>>()
  load.mockRejectedValueOnce(new Error('offline')).mockResolvedValue(Page)
  const Part = lazyPart<Props>(load)
  render(<Part open />)
  await userEvent.click(await screen.findByRole('button', { name: 'Try again' }))
  expect(await screen.findByText('The page is open')).toBeTruthy()
})

test('a part that does not arrive again, although its server answers, takes a new page', async () => {
  const ask = vi.fn<typeof fetch>()
  // The first ask finds no server and the second gets a 502; from the third on the answer is good.
  ask.mockRejectedValueOnce(new Error('offline')).mockResolvedValueOnce(new Response(null, { status: 502 }))
  vi.stubGlobal('fetch', ask.mockResolvedValue(new Response()))
  // Notes how often the server had been asked at each reload, so [3] means one reload, and none
  // after the two failed asks.
  const reloadedAfter: number[] = []
  vi.spyOn(location, 'reload').mockImplementation(() => void reloadedAfter.push(ask.mock.calls.length))
  const Part = lazyPart<Props>(() => Promise.reject(new Error('not fetched again')))
  render(<Part open />)
  for (const times of [1, 2, 3]) {
    await userEvent.click(await screen.findByRole('button', { name: 'Try again' }))
    await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(times))
  }
  await vi.waitFor(() => expect(reloadedAfter).toEqual([3]))
})

test('warm parts are fetched one after another in idle moments, until that is stopped', async () => {
  // The list of warm parts is the page's, and other tests have filled it.
  vi.resetModules()
  const fresh = await import('./lazyPart.tsx')
  const idle: (() => void)[] = []
  // Plays the browser's idle queue: calls wait here until the test runs them, and cancelling
  // empties it.
  vi.stubGlobal('requestIdleCallback', (call: () => void) => idle.push(call))
  vi.stubGlobal('cancelIdleCallback', () => idle.splice(0))
  const loaded: string[] = []
  for (const name of ['first', 'second', 'third']) {
    const load = () => {
      loaded.push(name)
      // Each load fails, so this also shows that a failure does not end the warming.
      return Promise.reject(new Error('offline'))
    }
    fresh.lazyPart<Props>(load, { warm: true })
  }

  const stop = fresh.warmLazyParts()
  for (const expected of [['first'], ['first', 'second']]) {
    idle.shift()?.()
    expect(loaded).toEqual(expected)
    // The next call may be queued only once the failed load has settled, so the test waits for it.
    // A single one waiting means that the parts go one by one.
    await vi.waitFor(() => expect(idle).toHaveLength(1))
  }
  // The third part is still waiting here, and stopping takes it out of the queue.
  stop()
  expect(idle).toEqual([])
})
