import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, onTestFinished, test, vi } from 'vitest'

import { answerLeave } from '../drafts/leaveWithDrafts.ts'
import { pageStyles } from './pageStyles.ts'
import { PictureDialog } from './PictureDialog.tsx'
import { pictureFonts } from './pictureFonts.ts'
import { PictureTitleFields, type TitleTexts } from './PictureOptions.tsx'
import { refused } from './pictureRefused.ts'
import { printPage } from './printPage.ts'
import { inlineRemoteImages } from './remoteImages.ts'

test('fonts that did not arrive are fetched again for the next picture, and then once for all', async () => {
  const faces = [
    { family: 'Source Sans 3', style: 'normal', status: 'loaded' },
    { family: 'Source Sans 3', style: 'italic', status: 'loading' },
    { family: 'Source Code Pro', style: 'normal', status: 'unloaded' },
  ]
  Object.assign(document, { fonts: faces })
  onTestFinished(() => void Reflect.deleteProperty(document, 'fonts'))
  const fetched = vi.fn<typeof fetch>(async () => new Response('gone', { status: 404 }))
  vi.stubGlobal('fetch', fetched)
  expect((await pictureFonts())('Žižek')).toBe('')

  fetched.mockClear().mockImplementation(async () => new Response('font'))
  const [fontsFor, same] = await Promise.all([pictureFonts(), pictureFonts()])
  const filesFor = (text: string) => fontsFor(text).match(/url\(data:font\/woff2;base64,Zm9udA==\)/g)
  expect(filesFor('Žižek')).toHaveLength(3)
  expect(filesFor('Zoë – “€”')).toHaveLength(2)
  expect(same).toBe(fontsFor)
  expect(fetched).toHaveBeenCalledTimes(4)
})

test('only images of this page are fetched for a picture; others are blank, named, and put back', async () => {
  const fetched = vi.fn<typeof fetch>(async (address) =>
    address === '/mark.png' ? new Response('mark') : new Response('', { status: 404 }),
  )
  vi.stubGlobal('fetch', fetched)
  const { container } = render(
    <>
      <img src="/mark.png" alt="Mark" />
      <img src="/gone.png" alt="Gone" />
      <img src="https://elsewhere.example/spy.gif" alt="" />
      <img src="data:,kept" alt="Kept" />
    </>,
  )
  const addresses = () => [...container.querySelectorAll('img')].map((image) => image.getAttribute('src'))
  const before = addresses()

  const { missing, putBack } = await inlineRemoteImages(container)
  expect(missing).toEqual(['Gone', 'https://elsewhere.example/spy.gif'])
  expect(fetched.mock.calls.map(([address]) => address)).toEqual(['/mark.png', '/gone.png'])
  expect(addresses().every((address) => address?.startsWith('data:'))).toBe(true)
  putBack()
  expect(addresses()).toEqual(before)
})

test('a picture has the rules that can match in it, as they are in the window', async () => {
  vi.stubGlobal('matchMedia', (asked: string) => ({ matches: asked.includes('width') }))
  vi.stubGlobal('innerHeight', 600)
  render(
    <style>{`
      .card { top: calc(50vh - 1px); }
      .other { top: 1px; }
      code, .other { top: 2px; }
      @media print { .card { top: 3px; } }
      @media (width > 1px) { .card { top: 4px; } }
    `}</style>,
  )
  const styles = (await pageStyles(new Set(['card']))).replaceAll(/\s+/g, ' ')
  expect(styles).toContain('.card { top: calc(300px - 1px); } code, .other { top: 2px; }')
  expect(styles).toContain('@media not all{ .card { top: 3px; } } @media all{ .card { top: 4px; } }')
})

test('a printed copy has arrowheads of its own, and the window prints itself again after the last copy', () => {
  const { container } = render(
    <svg data-testid="page">
      <marker id="head'1" />
      <path markerEnd="url('#head'1')" />
    </svg>,
  )
  const page = container as HTMLElement
  const paper = { name: 'A4', widthMm: 297, heightMm: 210 }
  const [first, second] = [1, 2].map(() => printPage(page, { width: 100, height: 100 }, paper, {}))
  const [own, others] = [first, second].map((copy) => copy!.node.querySelector('marker')!.id)
  expect(new Set([own, others, "head'1"]).size).toBe(3)
  expect(first!.node.querySelector('path')!.getAttribute('marker-end')).toBe(`url('#${CSS.escape(own!)}')`)

  first!.release()
  expect(document.body.hasAttribute('data-print-page')).toBe(true)
  second!.release()
  expect(document.body.hasAttribute('data-print-page')).toBe(false)
  expect(document.querySelector('.print-page')).toBeNull()
})

test('a picture that could not be drawn leaves its dialog open and says so; one that was saved closes it', async () => {
  const save = vi.fn<() => Promise<void>>().mockRejectedValueOnce(refused(new Event('error')))
  const close = vi.fn<() => void>()
  render(<PictureDialog name="Today" onSave={save} onClose={close} />)
  await userEvent.click(screen.getByRole('button', { name: 'Save' }))
  expect((await screen.findByRole('alert')).textContent).toContain('could not draw it')
  expect(close).not.toHaveBeenCalled()

  save.mockResolvedValueOnce()
  await userEvent.click(screen.getByRole('button', { name: 'Save' }))
  expect(close).toHaveBeenCalledOnce()
  expect(screen.queryByRole('alert')).toBeNull()
})

test('a text of the title strip is kept when it is left, only when it says something else, and never dropped unasked', async () => {
  const kept: Partial<TitleTexts>[] = []
  const close = vi.fn<() => void>()
  const values = { client: 'Vennmark', author: '', date: '' }
  render(
    <PictureDialog name="Today" onSave={async () => {}} onClose={close}>
      <PictureTitleFields
        values={values}
        clientFrom=""
        disabled={false}
        onChange={(patch) => kept.push(patch)}
      />
    </PictureDialog>,
  )
  await userEvent.type(screen.getByLabelText('Client'), '  ')
  await userEvent.type(screen.getByLabelText('Author'), ' Jonas {Escape}')
  expect(close).not.toHaveBeenCalled()
  answerLeave(false)
  await userEvent.tab()
  expect(kept).toEqual([{ author: 'Jonas' }])
})

test('Escape in the title block of a picture does not drop what was typed unasked', async () => {
  const close = vi.fn<() => void>()
  const values = { client: '', author: '', date: '' }
  render(
    <PictureDialog name="Today" onSave={async () => {}} onClose={close}>
      <PictureTitleFields values={values} clientFrom="" disabled={false} onChange={() => {}} />
    </PictureDialog>,
  )
  await userEvent.type(screen.getByLabelText('Author'), 'Jonas{Escape}')
  expect(close).not.toHaveBeenCalled()
  answerLeave(false)
})
