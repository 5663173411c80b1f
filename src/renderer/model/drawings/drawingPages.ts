import { byId } from '#shared/order.ts'

import { cellsIn } from './readDrawing.ts'
import { everyNode, parseElements, type XmlNode } from './readXml.ts'

/** A page of a drawing, in pieces that can be put together anew. */
export interface DrawingPage {
  readonly id: string
  readonly text: string
  /** Where its shapes begin in the text, and where they end. */
  readonly from: number
  readonly to: number
  readonly cells: readonly PageCell[]
}

/** A shape, line or layer. */
interface PageCell {
  readonly id: string
  readonly parent: string | undefined
  readonly text: string
  /** What the text says, in whatever order and with whatever blanks. */
  readonly says: string
}

/** A drawing as a file with its pages. By the id of its page the editor knows it from one that is added. */
export function asFile(xml: string, like: string): string {
  if (!/^\s*<mxGraphModel\b/i.test(xml)) return xml
  const [page = '<diagram id="page-1" name="Page-1">'] = /<diagram\b[^>]*?\sid="[^>]*>/i.exec(like) ?? []
  return `<mxfile>${page}${xml}</diagram></mxfile>`
}

export function pagesIn(file: string): DrawingPage[] {
  const pages = parseElements(file)
    .flatMap((node) => [node, ...node.children])
    .filter(({ tag }) => tag === 'diagram')
  return pages.map((page, index) => {
    const start = startOf(page)
    const next = pages[index + 1]
    const end = closedBefore(file, 'diagram', next ? startOf(next) : file.length)
    const cells = childrenOf(childrenOf([page], 'mxGraphModel'), 'root').flatMap(({ children }) => children)
    const to = cells.length > 0 ? file.lastIndexOf('</root', end) : end
    const bounds = [...cells.map(startOf), to]
    return {
      id: page.attrs.get('id') ?? '',
      text: file.slice(start, end),
      from: (bounds[0] ?? end) - start,
      to: to - start,
      cells: cells.map((cell, at) => cellOf(cell, file.slice(bounds[at], bounds[at + 1]))),
    }
  })
}

const startOf = ({ tag, at }: XmlNode) => at - tag.length - 1

const childrenOf = (nodes: readonly XmlNode[], name: string) =>
  nodes.flatMap(({ children }) => children).filter(({ tag }) => tag === name)

/** Where the last element of that name ends before a place. */
function closedBefore(file: string, name: string, before: number): number {
  return file.indexOf('>', file.lastIndexOf(`</${name}`, before)) + 1
}

const byAttribute = ([one]: [string, string], [other]: [string, string]) => byId(one, other)

function cellOf(node: XmlNode, text: string): PageCell {
  const [cell] = cellsIn(text)
  const nodes = [...everyNode([node])].map(({ tag, attrs }) => [tag, [...attrs].toSorted(byAttribute)])
  return { id: cell?.id ?? '', parent: cell?.parent, text, says: JSON.stringify(nodes) }
}
