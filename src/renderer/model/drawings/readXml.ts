/** An element as the lenient reading finds it; text between elements is passed over. */
export type XmlNode = {
  readonly tag: string
  /** Where its attributes begin in the text. */
  readonly at: number
  readonly attrs: ReadonlyMap<string, string>
  readonly children: readonly XmlNode[]
}

type OpenNode = XmlNode & { readonly children: XmlNode[] }

/** Reads whatever there is of elements in a text: a drawing may come broken, and nothing of it is refused. */
export function parseElements(xml: string): XmlNode[] {
  const root: OpenNode = { tag: '', at: 0, attrs: new Map(), children: [] }
  const open = [root]
  // How many of each are open, so that a stray closing tag is known without a search.
  const openTags = new Map<string, number>()
  const countOpen = (tag: string, by: number) => openTags.set(tag, (openTags.get(tag) ?? 0) + by)

  for (const { name, at, raw, closes } of tagsIn(xml)) {
    if (closes) {
      while (openTags.get(name)) {
        const closed = open.pop()?.tag ?? name
        countOpen(closed, -1)
        if (closed === name) break
      }
      continue
    }
    const node: OpenNode = { tag: name, at, attrs: attributes(raw), children: [] }
    open.at(-1)?.children.push(node)
    if (raw.endsWith('/')) continue

    open.push(node)
    countOpen(name, 1)
  }
  return root.children
}

/** All nodes and what they hold, in the order of the document. */
export function* everyNode<Node extends { readonly children: readonly Node[] }>(
  nodes: readonly Node[],
): Generator<Node> {
  // A stack of its own: nesting comes from outside, and may be deeper than calls can go.
  const waiting = nodes.toReversed()
  for (let node = waiting.pop(); node; node = waiting.pop()) {
    yield node
    for (const child of node.children.toReversed()) waiting.push(child)
  }
}

type Tag = {
  readonly name: string
  /** The text of its attributes, and where that begins. */
  readonly raw: string
  readonly at: number
  readonly closes: boolean
}

/** Stretches of markup in which no tag is sought, by how they begin and end. */
const PASSED_OVER = [
  ['<!--', '-->'],
  ['<![CDATA[', ']]>'],
  ['<?', '?>'],
] as const

export function* tagsIn(xml: string): Generator<Tag> {
  for (let at = xml.indexOf('<'); at >= 0; at = xml.indexOf('<', at)) {
    const passed = PASSED_OVER.find(([begin]) => xml.startsWith(begin, at))
    if (passed) {
      const end = xml.indexOf(passed[1], at)
      if (end < 0) return
      at = end
      continue
    }

    const [start, slash, name] = tagStartAt(xml, at)
    if (!start || !name) {
      at += 1
      continue
    }
    const end = endOfTag(xml, at)
    if (end === undefined) return

    const raw = xml.slice(at + start.length, end)
    if (!slash || raw.trim() === '') yield { name, raw, at: at + start.length, closes: slash === '/' }
    at = end
  }
}

/** The tag that begins at a place, in its slash and its name. */
function tagStartAt(xml: string, at: number): readonly string[] {
  const start = /<(\/?)([a-z_][\w:.-]*)/iy
  start.lastIndex = at
  return start.exec(xml) ?? []
}

/** Where a tag ends: at the first ">" outside quotes. */
export function endOfTag(xml: string, from: number): number | undefined {
  const mark = /["'>]/g
  mark.lastIndex = from
  for (let found = mark.exec(xml); found; found = mark.exec(xml)) {
    if (found[0] === '>') return found.index

    const closing = xml.indexOf(found[0], found.index + 1)
    if (closing < 0) return undefined
    mark.lastIndex = closing + 1
  }
  return undefined
}

// A name begins only where a word does, so that a long text without "=" is read once and not from every letter.
const ATTRIBUTE = /(?<![^\s"'/])([^\s=/"'<>]+)\s*=\s*(?:"([^"]*)"|'([^']*)')/g

export function attributes(raw: string): Map<string, string> {
  return new Map(
    Array.from(raw.matchAll(ATTRIBUTE), ([, name = '', double, single]) => [
      name,
      xmlText(double ?? single ?? ''),
    ]),
  )
}

/** The text of a tag's attributes with one of them saying a value, and all else as it was written. */
export function withAttribute(raw: string, name: string, value: string): string {
  const written = `${name}="${xmlAttr(value)}"`
  if (attributes(raw).has(name)) {
    return raw.replaceAll(ATTRIBUTE, (attribute, named) => (named === name ? written : attribute))
  }
  const others = raw.replace(/\/$/, '').trimEnd()
  return `${others} ${written}${raw.slice(others.length)}`
}

/** A value as it is written between double quotes. */
export function xmlAttr(value: string): string {
  return markupText(value).replaceAll('"', '&quot;')
}

/** A text as it is written in markup. */
export function markupText(text: string): string {
  return text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;')
}

const ENTITIES = new Map([
  ['lt', '<'],
  ['gt', '>'],
  ['quot', '"'],
  ['apos', "'"],
  ['amp', '&'],
])
const LAST_CODE_POINT = 0x10ffff

/** A written value as it was meant: its entities undone, also the number by which a line break is written. */
export function xmlText(written: string): string {
  return written.replace(/&(#x[0-9a-f]+|#\d+|\w+);/gi, (entity, name: string) => {
    if (!name.startsWith('#')) return ENTITIES.get(name) ?? entity

    const code = Number(name.replace('#x', '0x').replace('#X', '0x').replace('#', ''))
    return code <= LAST_CODE_POINT ? String.fromCodePoint(code) : entity
  })
}
