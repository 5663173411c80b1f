import { attributes, endOfTag, xmlText } from '#renderer/model/drawings/readXml.ts'

/** An element by its local names: prefixes differ from tool to tool. */
export interface XmlElement {
  readonly name: string
  readonly attributes: ReadonlyMap<string, string>
  readonly children: XmlElement[]
  /** The pieces of its own text. */
  readonly texts: string[]
}

/** Stretches without elements, by how they begin and end. */
const PASSED_OVER = [
  ['<?', '?>'],
  ['<!--', '-->'],
  ['<!', '>'],
] as const
const CDATA = ['<![CDATA[', ']]>'] as const

/** The root of an XML text; nothing where the text is no whole one. */
export function readNodes(xml: string): XmlElement | undefined {
  const top = elementOf('', new Map())
  const open = [top]
  const say = (text: string) => {
    if (text.trim() !== '') open.at(-1)?.texts.push(text.trim())
  }

  let at = 0
  while (at < xml.length) {
    const next = xml.indexOf('<', at)
    say(xmlText(xml.slice(at, next < 0 ? undefined : next)))
    if (next < 0) break

    const end = endOf(xml, next)
    if (end === undefined) return undefined
    at = end.after
    if (xml.startsWith(CDATA[0], next)) {
      say(xml.slice(next + CDATA[0].length, end.at))
    } else if (xml.startsWith('</', next)) {
      const closed = open.pop()
      if (closed === top || closed?.name !== localName(xml.slice(next + 2, end.at).trim())) return undefined
    } else if (!xml.startsWith('<!', next) && !xml.startsWith('<?', next)) {
      const tag = xml.slice(next + 1, end.at)
      const [name = ''] = /^\s*[^\s/>]*/.exec(tag) ?? []
      if (name.trim() === '') return undefined

      const given = Array.from(
        attributes(tag.slice(name.length)),
        ([key, value]) => [localName(key), value] as const,
      )
      const element = elementOf(localName(name.trim()), new Map(given))
      open.at(-1)?.children.push(element)
      if (!tag.endsWith('/')) open.push(element)
    }
  }
  return open.length === 1 && top.children.length === 1 ? top.children[0] : undefined
}

function elementOf(name: string, given: ReadonlyMap<string, string>): XmlElement {
  return { name, attributes: given, children: [], texts: [] }
}

/** Where the markup that begins at a place ends, and where the text goes on. */
function endOf(xml: string, from: number): { at: number; after: number } | undefined {
  const passed = [CDATA, ...PASSED_OVER].find(([begin]) => xml.startsWith(begin, from))
  const mark = passed?.[1] ?? '>'
  const isStart = !passed && xml[from + 1] !== '/'
  const at = isStart ? (endOfTag(xml, from) ?? -1) : xml.indexOf(mark, from + (passed?.[0].length ?? 0))
  return at < 0 ? undefined : { at, after: at + mark.length }
}

const localName = (name: string) => name.slice(name.indexOf(':') + 1)
