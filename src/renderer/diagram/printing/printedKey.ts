import type { Legend } from '../picture/legend.ts'

type Colours = NonNullable<Legend['colours']>

/** As the styles have it. */
const PER_ROW = 4
const ROW = 18
const ABOVE = 8

/** What a key takes of a sheet. */
export function printedKeyHeight(colours: Colours | undefined): number {
  return colours ? Math.ceil(colours.bands.length / PER_ROW) * ROW + ABOVE : 0
}

/** What the numbers on the cards of a coloured board mean, for the foot of a sheet. */
export function printedKey({ label, bands }: Colours): HTMLElement {
  const key = document.createElement('div')
  key.className = 'bk-print-key'
  const title = document.createElement('strong')
  title.textContent = label
  const values = document.createElement('ul')
  for (const { label: said, sample } of bands) {
    const tag = document.createElement('span')
    tag.className = 'bk-lens-tag'
    tag.style.setProperty('--bk-lens-ink', sample.fill ?? '')
    tag.style.setProperty('--bk-lens-on', sample.ink)
    tag.textContent = String(sample.index)
    const value = document.createElement('li')
    value.append(tag, said)
    values.append(value)
  }
  key.append(title, values)
  return key
}
