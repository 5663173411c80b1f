import { act, fireEvent, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, onTestFinished, test, vi } from 'vitest'

import { pictureLinks } from '../analysis/pictureLinks.ts'
import { METERING } from '../gallery/sampleAnalysis.ts'
import { SampleReader } from '../gallery/SampleReader.tsx'
import { chainsOf } from '../stages/chains.ts'
import { mapWindow } from '../stages/mapWindow.ts'
import { AnalysisPicture, type AnalysisPictureProps } from './AnalysisPicture.tsx'
import { usePictureView } from './usePictureView.ts'

const scopes = [METERING]
const window = mapWindow(
  chainsOf(scopes, 'metering'),
  'metering',
  { limit: 6, opened: new Set() },
  pictureLinks(scopes, 'metering'),
)

function Picture(props: Partial<AnalysisPictureProps>) {
  const view = usePictureView()
  const ignore = () => {}
  return (
    <SampleReader here={METERING}>
      <AnalysisPicture
        scopes={scopes}
        view={view}
        window={window}
        onSelect={ignore}
        onMenu={ignore}
        onMore={ignore}
        {...props}
      />
    </SampleReader>
  )
}

const card = (name: RegExp) => screen.getByRole('button', { name })

test('a card is chosen by a press, asks why by its handle, and a folded one opens what it stands for', () => {
  const onSelect = vi.fn<(key: string) => void>()
  const onAsk = vi.fn<(key: string) => void>()
  const onMore = vi.fn<(card: object) => void>()
  render(<Picture onSelect={onSelect} onAsk={onAsk} onMore={onMore} selectedKey="c7" />)

  fireEvent.click(card(/OB-0036/))
  fireEvent.click(card(/1 not asked about/))
  fireEvent.click(card(/Ask why/))
  expect(onSelect).toHaveBeenCalledExactlyOnceWith('o36')
  expect(onMore).toHaveBeenCalledWith(expect.objectContaining({ kind: 'pile', count: 1 }))
  expect(onAsk).toHaveBeenCalledExactlyOnceWith('c7')
})

test('the handle of a card is the next stop of the keyboard after it', async () => {
  const onAsk = vi.fn<(key: string) => void>()
  render(<Picture onAsk={onAsk} />)
  act(() => card(/OB-0036/).focus())
  await userEvent.tab()
  await userEvent.keyboard('{Enter}')
  expect(onAsk).toHaveBeenCalledExactlyOnceWith('o36')
})

test('a handle that is dragged to another card links the two, and asks nothing', () => {
  const onAsk = vi.fn<(key: string) => void>()
  const onDragLink = vi.fn<(from: string, to: string) => void>()
  render(<Picture onAsk={onAsk} onDragLink={onDragLink} selectedKey="o36" />)
  document.elementFromPoint = () => card(/CA-0009/)
  onTestFinished(() => void Reflect.deleteProperty(document, 'elementFromPoint'))

  const handle = card(/Ask why/)
  fireEvent.pointerDown(handle, { button: 0, clientX: 10, clientY: 10 })
  fireEvent.pointerMove(handle, { clientX: 90, clientY: 40 })
  fireEvent.pointerUp(handle, { clientX: 90, clientY: 40 })
  fireEvent.click(handle)
  expect(onDragLink).toHaveBeenCalledExactlyOnceWith('o36', 'c9')
  expect(onAsk).not.toHaveBeenCalled()
})

test('pointing at a card lights its chain, and all else steps back', () => {
  render(<Picture />)
  fireEvent.pointerEnter(card(/CA-0009/).parentElement!)
  expect(card(/OB-0012/).dataset['neighbour']).toBe('true')
  expect(card(/OB-0036/).dataset['dimmed']).toBe('true')
})
