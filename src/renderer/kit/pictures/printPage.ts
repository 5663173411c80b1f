import './printPage.css'
import type { Size } from '#renderer/geometry/rectangles.ts'

import { tokenVariables } from '../theme/tokenVariables.ts'
import { ownMarkers } from './ownMarkers.ts'

/** In millimetres, as it lies before the person. */
export interface Paper {
  readonly name: string
  readonly widthMm: number
  readonly heightMm: number
}

/** What stands around a page on its paper. */
export interface PrintDress {
  readonly look?: string
  readonly title?: string
  readonly foot?: string
  readonly date?: string
  readonly key?: readonly { readonly label: string; readonly swatch?: string }[]
}

export interface PrintedPage {
  readonly node: HTMLElement
  release(): void
}

const CSS_PX_PER_MM = 96 / 25.4

/** Title and foot end with a page that is narrower than its paper, unless it leaves them too little. */
const MOST_ASIDE = 0.15

let copies = 0

/** Lays a copy of a page out on paper, for printing; until it is released, only it prints. */
export function printPage(page: HTMLElement, size: Size, paper: Paper, dress?: PrintDress): PrintedPage {
  const margin = marginOf(paper)
  const node = element('div', 'print-page')
  setVariables(node, {
    ...tokenVariables('light'),
    '--ground': '#fff',
    '--surface': '#fff',
    '--print-width': `${paper.widthMm - 2 * margin}mm`,
    '--print-height': `${paper.heightMm - 2 * margin}mm`,
    '--print-copy-width': `${size.width}px`,
    '--print-copy-height': `${size.height}px`,
    '--print-display': displayOf(page),
  })

  const copy = page.cloneNode(true) as HTMLElement
  copy.classList.add('print-page__copy')
  copy.removeAttribute('data-testid')
  ownMarkers(copy, `print-${++copies}-`)
  const scale = printScale(size, paper, dress !== undefined)
  const down = dress ? bandsOf(paper).head : 0
  const aside = dress ? (roomOf(paper) - size.width * scale) / 2 : 0
  copy.style.transform = `translate(${aside}px, ${down}px) scale(${scale})`
  node.append(copy)
  if (dress) {
    node.style.setProperty('--print-aside', `${Math.min(aside, MOST_ASIDE * roomOf(paper))}px`)
    dressPage(node, paper, dress)
  }

  const rule = document.createElement('style')
  rule.textContent = `@page { size: ${paper.widthMm}mm ${paper.heightMm}mm; margin: ${margin}mm }`
  document.head.append(rule)
  document.body.append(node)
  document.body.dataset['printPage'] = ''
  fitTitle(node)

  return {
    node,
    release() {
      node.remove()
      rule.remove()
      if (!document.querySelector('body > .print-page')) delete document.body.dataset['printPage']
    },
  }
}

/** How much larger a page stands on the paper, so that it fills it. */
export function printScale({ width, height }: Size, paper: Paper, dressed = false): number {
  const margin = marginOf(paper)
  const { head, foot } = dressed ? bandsOf(paper) : { head: 0, foot: 0 }
  const tall = (paper.heightMm - 2 * margin) * CSS_PX_PER_MM - head - foot
  return Math.min(roomOf(paper) / width, tall / height)
}

const marginOf = ({ widthMm }: Paper) => Math.max(8, widthMm / 60)

const roomOf = (paper: Paper) => (paper.widthMm - 2 * marginOf(paper)) * CSS_PX_PER_MM

function bandsOf({ widthMm }: Paper) {
  const width = widthMm * CSS_PX_PER_MM
  return { head: 0.036 * width, foot: 0.024 * width }
}

/** A page that lies elsewhere, or lays out nothing by itself, prints as a block. */
function displayOf(page: HTMLElement): string {
  const display = page.isConnected ? getComputedStyle(page).display : ''
  return ['', 'contents', 'none'].includes(display) ? 'block' : display
}

function dressPage(node: HTMLElement, paper: Paper, dress: PrintDress): void {
  const { head, foot } = bandsOf(paper)
  const small = `${0.45 * foot}px`
  node.dataset['look'] = dress.look ?? 'print'

  const top = element('div', 'print-page__head')
  if (dress.title) {
    const title = element('div', 'print-page__title', dress.title)
    title.style.fontSize = `${0.6 * head}px`
    top.append(title)
  }
  const line = element('div', 'print-page__foot')
  line.style.fontSize = small
  line.style.paddingTop = `${0.1 * foot}px`
  line.append(element('span', '', dress.foot), element('span', '', dress.date))
  node.append(top, line)

  if (!dress.key?.length) return
  const key = element('div', 'print-page__key')
  key.style.fontSize = small
  for (const { label, swatch } of dress.key) {
    const mark = element('i')
    if (swatch) mark.style.background = swatch
    const entry = element('span')
    entry.append(mark, label)
    key.append(entry)
  }
  top.append(key)
}

/** Words that are cut on paper are gone, so a long title is written smaller. */
function fitTitle(node: HTMLElement): void {
  const title = node.querySelector<HTMLElement>('.print-page__title')
  if (!title || title.scrollWidth <= title.clientWidth) return
  const { fontSize } = title.style
  title.style.fontSize = `calc(${fontSize} * ${title.clientWidth / title.scrollWidth} * 0.99)`
}

function element(tag: string, className = '', text = ''): HTMLElement {
  const made = document.createElement(tag)
  if (className) made.className = className
  made.textContent = text
  return made
}

function setVariables({ style }: HTMLElement, variables: Readonly<Record<string, string>>): void {
  for (const [name, value] of Object.entries(variables)) style.setProperty(name, value)
}
