import { type Box, cutAtLines, EPS } from './cutAtLines.ts'

/** Room for the ring around a marked part. */
const RING_ROOM = 4

/** The part of a drawn picture that its text is about; nothing where all of it is. */
export function measureCut(picture: HTMLElement, most?: number): Box | undefined {
  if (picture.getBoundingClientRect().width === 0) return undefined
  const inPicture = pictureBoxes(picture)
  const cropped = picture.querySelectorAll('[data-crop]')
  const room = cropped.length > 0 ? 0 : RING_ROOM
  const parts = [...(cropped.length > 0 ? cropped : picture.querySelectorAll('[data-mark]'))]
    .map((part) => inPicture(part.getBoundingClientRect()))
    .filter(({ width, height }) => width > 0 && height > 0)
  if (parts.length === 0) return undefined

  const left = Math.min(...parts.map(({ x }) => x)) - room
  const top = Math.min(...parts.map(({ y }) => y)) - room
  const right = Math.max(...parts.map(({ x, width }) => x + width)) + room
  const bottom = Math.max(...parts.map(({ y, height }) => y + height)) + room
  const start = { x: left, y: top, width: right - left, height: bottom - top }
  return cutAtLines(start, textLines(picture), wholeOf(picture), most)
}

/** What shows of each line of text. */
function textLines(picture: HTMLElement): Box[] {
  const inPicture = pictureBoxes(picture)
  const whole = { x: 0, y: 0, ...wholeOf(picture) }
  const clips = new Map<Element, Box>([[picture, whole]])
  const clipOf = (element: Element): Box => {
    const known = clips.get(element)
    if (known) return known
    const around = element.parentElement ? clipOf(element.parentElement) : whole
    const { overflowX, overflowY } = getComputedStyle(element)
    const isClipped = [overflowX, overflowY].some((overflow) => overflow !== 'visible' && overflow !== '')
    const clip = isClipped ? shared(inPicture(element.getBoundingClientRect()), around) : around
    clips.set(element, clip)
    return clip
  }

  const lines: Box[] = []
  const range = document.createRange()
  const texts = document.createTreeWalker(picture, NodeFilter.SHOW_TEXT)
  for (let text = texts.nextNode(); text; text = texts.nextNode()) {
    if (!text.parentElement || !text.nodeValue?.trim()) continue
    const clip = clipOf(text.parentElement)
    range.selectNodeContents(text)
    for (const line of range.getClientRects()) {
      const shows = shared(inPicture(line), clip)
      if (shows.width > EPS && shows.height > EPS) lines.push(shows)
    }
  }
  return lines
}

const wholeOf = ({ scrollWidth, scrollHeight }: HTMLElement) => ({ width: scrollWidth, height: scrollHeight })

/** Turns boxes on the screen into those of the picture, however it is drawn just now. */
function pictureBoxes(picture: HTMLElement): (box: DOMRect) => Box {
  const drawn = picture.getBoundingClientRect()
  const scale = drawn.width / picture.offsetWidth || 1
  return (box) => ({
    x: (box.left - drawn.left) / scale,
    y: (box.top - drawn.top) / scale,
    width: box.width / scale,
    height: box.height / scale,
  })
}

function shared(a: Box, b: Box): Box {
  const x = Math.max(a.x, b.x)
  const y = Math.max(a.y, b.y)
  const width = Math.max(0, Math.min(a.x + a.width, b.x + b.width) - x)
  const height = Math.max(0, Math.min(a.y + a.height, b.y + b.height) - y)
  return { x, y, width, height }
}
