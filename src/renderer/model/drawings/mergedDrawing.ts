import type { Drawing } from '../kinds/diagram.ts'
import { mergeDraft } from '../lists/mergeDraft.ts'
import { same } from '../lists/sameData.ts'
import { linksFromXml } from './drawingLinks.ts'
import { asFile, type DrawingPage, pagesIn } from './drawingPages.ts'
import { EMPTY_DRAWING_XML } from './savedDrawing.ts'

interface Versions<Version> {
  /** The last one that both had; nothing where it was begun on both sides. */
  readonly before: Version | undefined
  readonly mine: Version
  readonly theirs: Version
}

interface Merged<Version> {
  readonly value: Version
  readonly agree: boolean
}

/**
 * A drawing with what two people drew in it at the same time. Where both changed one shape mine stands, and they do not
 * agree. It has a picture only where one of them saw all of it: its editor makes the next.
 */
export function mergedDrawing({ before, mine, theirs }: Versions<Drawing>): Merged<Drawing> {
  const like = [mine, theirs, before].map((drawing) => drawing?.xml).join('')
  const fileOf = (drawing?: Drawing) => asFile(drawing?.xml || EMPTY_DRAWING_XML, like)
  const file = fileOf(mine)
  const [began, ours, others] = [pagesIn(fileOf(before)), pagesIn(file), pagesIn(fileOf(theirs))]
  const [first] = ours
  if (!first || others.length === 0) return { value: mine, agree: false }

  const met = new Map<string, Merged<string>>()
  for (const page of ours) {
    const other = others.find(({ id }) => id === page.id)
    const was = began.find(({ id }) => id === page.id)
    if (other) met.set(page.id, mergedPage({ before: was, mine: page, theirs: other }))
  }
  const listed = (pages: readonly DrawingPage[]) =>
    pages.map(({ id, text }) => ({ id, text: met.get(id)?.value ?? text }))
  const { record, clashes } = mergeDraft({
    started: { pages: began.map(({ id, text }) => ({ id, text })) },
    draft: { pages: listed(ours) },
    now: { pages: listed(others) },
    entries: { pages: ({ id }) => id },
  })
  const agree = clashes.length === 0 && [...met.values()].every((page) => page.agree)

  const xml = `${file.slice(0, file.indexOf(first.text))}${record.pages.map(({ text }) => text).join('\n')}\n</mxfile>`
  const merged = pagesIn(xml)
  const whole = [
    { drawing: mine, pages: ours },
    { drawing: theirs, pages: others },
  ].find(({ pages }) => drawnIn(pages) === drawnIn(merged))
  if (!whole) return { value: { xml, links: linksFromXml(xml) }, agree }
  const isSame = same(whole.pages.map(aboutPage), merged.map(aboutPage))
  return { value: isSame ? whole.drawing : { ...whole.drawing, xml }, agree }
}

function mergedPage({ before, mine, theirs }: Versions<DrawingPage>): Merged<string> {
  const listed = (page?: DrawingPage) => ({ cells: page?.cells.map(({ id, says }) => ({ id, says })) ?? [] })
  if (mine.cells.length === 0 || theirs.cells.length === 0) return { value: mine.text, agree: false }
  const { record, clashes } = mergeDraft({
    started: listed(before),
    draft: listed(mine),
    now: listed(theirs),
    entries: { cells: ({ id }) => id },
  })
  const written = new Map([...theirs.cells, ...mine.cells].map((cell) => [cell.says, cell]))
  const cells = record.cells.flatMap(({ says }) => written.get(says) ?? [])
  const ids = new Set(cells.map(({ id }) => id))
  // In a group that the other side took out nobody would see it, nor anything else on the page.
  const isLost = cells.some(({ parent }) => parent !== undefined && !ids.has(parent))
  if (isLost) return { value: mine.text, agree: false }

  // What they say of the page itself holds where mine says nothing new.
  const { text, from, to } = before && aboutPage(before) === aboutPage(mine) ? theirs : mine
  const value = text.slice(0, from) + cells.map((cell) => cell.text).join('') + text.slice(to)
  return { value, agree: clashes.length === 0 }
}

/** Its name, its size and the like, but not how far somebody had scrolled. */
const aboutPage = ({ text, from }: DrawingPage) => text.slice(0, from).replaceAll(/\sd[xy]="[^"]*"/g, '')

const drawnIn = (pages: readonly DrawingPage[]) =>
  JSON.stringify(pages.map(({ id, cells }) => [id, cells.map(({ says }) => says)]))
