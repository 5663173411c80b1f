import { act, fireEvent, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { beforeEach, expect, test, vi } from 'vitest'

import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import type { ImageRepository } from '#renderer/model/repositories/repositories.ts'

import { LibraryPicture } from './LibraryPicture.tsx'
import { pictureCache, PICTURES_KEPT } from './pictureCache.ts'
import { PicturesProvider } from './PicturesProvider.tsx'

const entryOf = (name: string, mediaType = 'image/png'): ImageEntry => ({
  name,
  mediaType,
  contentAddress: `sha256:${name}`,
  size: 1,
  width: 40,
  height: 30,
})
const map = entryOf('map.png')

/** The places of pictures that the page watches. */
let watched: Set<(near: boolean) => void>
beforeEach(() => {
  watched = new Set()
  class Watch {
    heard: (near: boolean) => void
    constructor(heard: (reports: object[]) => void) {
      this.heard = (near) => heard([{ isIntersecting: near }])
    }
    observe = () => watched.add(this.heard)
    disconnect = () => watched.delete(this.heard)
  }
  vi.stubGlobal('IntersectionObserver', Watch)
})
const scroll = (near: boolean) => act(async () => watched.forEach((heard) => heard(near)))

function openText(entries: readonly ImageEntry[], bytes: () => Promise<Uint8Array | undefined>) {
  const bytesAt = vi.fn<ImageRepository['bytesAt']>(async () => {
    const found = await bytes()
    return found && { mediaType: 'image/png', bytes: found }
  })
  const onFailure = vi.fn<(cause: unknown) => void>()
  const source = { bytesAt }
  const text = (shown: readonly ImageEntry[]) => (
    <PicturesProvider source={source} scope="water" path="water" library={entries} onFailure={onFailure}>
      {shown.map((entry, index) => (
        <LibraryPicture key={index} entry={entry} alt="Leaks" />
      ))}
    </PicturesProvider>
  )
  const { rerender } = render(text(entries))
  return { bytesAt, onFailure, show: (shown: readonly ImageEntry[]) => rerender(text(shown)) }
}
const addresses = () => screen.queryAllByRole('img').map((image) => image.getAttribute('src'))

test('a picture is fetched once, when the first of its places comes near, and let go with the last', async () => {
  const released = vi.spyOn(URL, 'revokeObjectURL')
  const { bytesAt, show } = openText([map, map], async () => Uint8Array.of(1))
  expect(bytesAt).not.toHaveBeenCalled()

  await scroll(true)
  const [address] = addresses()
  expect(address).toMatch(/^blob:/)
  expect(addresses()).toEqual([address, address])
  expect(bytesAt.mock.calls).toEqual([['water', map.contentAddress]])

  show([map])
  expect(released).not.toHaveBeenCalled()
  show([])
  expect(released.mock.calls).toEqual([[address]])
  show([map])
  expect([addresses().length, bytesAt.mock.calls.length]).toEqual([1, 1])
})

test('a picture that could not be had is asked for again when it has been scrolled away and back', async () => {
  const answers = [
    Promise.reject(new Error('offline')),
    Promise.resolve(undefined),
    Promise.resolve(Uint8Array.of(1)),
  ]
  const { onFailure } = openText([map], () => answers.shift()!)
  await scroll(true)
  expect(onFailure).toHaveBeenCalledOnce()
  while (answers.length > 0) {
    expect(screen.getByText('Leaks').dataset['failed']).toBe('true')
    await scroll(false)
    await scroll(true)
  }
  expect(addresses()).toHaveLength(1)
})

test('a file that is no picture after all leaves its caption', async () => {
  openText([map], async () => Uint8Array.of(1))
  await scroll(true)
  fireEvent.error(screen.getByRole('img'))
  expect(screen.getByText('Leaks').dataset['failed']).toBe('true')
})

test('an SVG gets no address at which its scripts could run', async () => {
  openText([entryOf('map.svg', 'image/svg+xml')], async () => new TextEncoder().encode('<svg/>'))
  await scroll(true)
  expect(addresses()).toEqual(['data:image/svg+xml;base64,PHN2Zy8+'])
})

test('a press shows a picture at its own size, and another closes it', async () => {
  openText([map], async () => Uint8Array.of(1))
  await scroll(true)
  for (const close of [
    () => userEvent.click(screen.getByRole('dialog')),
    () => userEvent.keyboard('{Escape}'),
  ]) {
    await userEvent.click(screen.getByRole('button', { name: 'Leaks' }))
    expect(screen.getByRole('dialog', { name: 'Leaks' })).toBeTruthy()
    await close()
    expect(screen.queryByRole('dialog')).toBeNull()
  }
})

test('of the pictures that no place shows, those used last stay at hand', async () => {
  const cache = pictureCache(
    async () => Uint8Array.of(1),
    () => {},
  )
  const many = Array.from({ length: PICTURES_KEPT + 2 }, (_, index) => entryOf(`${index}.png`))
  const leave = await Promise.all(
    many.map(
      (entry) =>
        new Promise<() => void>((shown) => {
          const stop = cache.show(entry, () => shown(() => stop()))
        }),
    ),
  )
  expect(many.every(cache.holds)).toBe(true)
  leave.reverse().forEach((stop) => stop())
  expect(many.filter((entry) => !cache.holds(entry))).toEqual(many.slice(-2))
})
