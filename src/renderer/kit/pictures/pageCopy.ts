import type { Rect } from '#renderer/geometry/rectangles.ts'
import { inTurns } from '#shared/inTurns.ts'

export interface CopyAsked {
  /** Whether a part of the page belongs on its picture. */
  readonly shows: (part: Element) => boolean
  /** Of the page itself, over its own. */
  readonly style: Readonly<Record<string, string>>
  /** Changes how the picture shows an element, and leaves the page as it is. */
  readonly dress?: (copy: HTMLElement, element: Element) => void
  /** The parts without which the rest would stand as it does, by their places in the picture. */
  readonly places?: ReadonlyMap<Element, Rect>
}

export interface CopiedPart {
  readonly place: Rect
  readonly markup: string
}

export interface PageCopy {
  /** All that its elements have. */
  readonly classes: ReadonlySet<string>
  readonly parts: readonly CopiedPart[]
  /** The page as XML, with only these of its parts. */
  with(parts: readonly CopiedPart[]): string
}

/**
 * Copies a page within empty copies of all that it stands in, so that the same style rules reach it elsewhere. The
 * window can answer between any two elements.
 */
export async function pageCopy(
  page: HTMLElement,
  { shows, style, dress, places }: CopyAsked,
): Promise<PageCopy> {
  // In a document that is shown nowhere no image loads.
  const paper = document.implementation.createHTMLDocument()
  const parts: CopiedPart[] = []
  const classes = new Set<string>()
  const bare = (element: Element): HTMLElement => {
    for (const name of element.classList) classes.add(name)
    const copy = paper.importNode(element) as HTMLElement
    dress?.(copy, element)
    return copy
  }

  function* copyInto(parent: Node, element: Element): Generator<void> {
    yield
    const copy = bare(element)
    parent.appendChild(copy)
    writeEntry(copy, element)
    if (element instanceof HTMLTextAreaElement) return
    for (const child of element.childNodes) {
      if (child instanceof Text) copy.append(child.data)
      else if (child instanceof Element && shows(child)) yield* copyPart(copy, child)
    }
  }
  function* copyPart(parent: Node, element: Element): Generator<void> {
    const place = places?.get(element)
    if (!place) return yield* copyInto(parent, element)
    const alone = paper.createDocumentFragment()
    yield* copyInto(alone, element)
    parent.appendChild(paper.createComment(String(parts.length)))
    parts.push({ place, markup: xmlOf(alone) })
  }

  const whole = paper.createDocumentFragment()
  await inTurns(copyInto(whole, page))
  const { style: own } = whole.firstElementChild as HTMLElement
  for (const [name, value] of Object.entries(style)) own.setProperty(name, value)
  const within = (outer: HTMLElement) => {
    outer.append(whole)
    whole.append(outer)
  }
  for (const around of ancestors(page)) {
    const copy = bare(around)
    copy.dataset['around'] = ''
    copy.style.setProperty('display', 'contents', 'important')
    copy.style.setProperty('container', 'none', 'important')
    within(copy)
  }
  // Rules that ask for the room of the page find it outside, where nothing comes between parent and child.
  for (const around of ancestors(page)) {
    const { containerName, containerType } = getComputedStyle(around)
    if (containerType === 'normal') continue
    const room = paper.createElement('div')
    room.style.container = `${containerName} / ${containerType}`
    room.style.width = `${around.clientWidth}px`
    within(room)
  }

  const frame = xmlOf(whole)
  return {
    classes,
    parts,
    with(kept) {
      const chosen = new Set(kept)
      return frame.replaceAll(/<!--(\d+)-->/g, (_, at: string) => {
        const part = parts[Number(at)]!
        return chosen.has(part) ? part.markup : ''
      })
    },
  }
}

function* ancestors(element: Element): Generator<Element> {
  for (let around = element.parentElement; around; around = around.parentElement) yield around
}

/** What a person has entered is not in the markup. */
function writeEntry(copy: HTMLElement, element: Element): void {
  if (element instanceof HTMLTextAreaElement) copy.textContent = element.value
  if (element instanceof HTMLOptionElement) copy.toggleAttribute('selected', element.selected)
  if (!(element instanceof HTMLInputElement)) return
  copy.setAttribute('value', element.value)
  copy.toggleAttribute('checked', element.checked)
}

/** Control characters have no place in XML. */
function xmlOf(part: Node): string {
  const text = new XMLSerializer().serializeToString(part)
  return text.replaceAll(/[^\P{Cc}\t\n\r]|\p{Noncharacter_Code_Point}/gu, '')
}
