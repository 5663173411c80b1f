import { type XmlNode, everyNode, parseElements } from './readXml.ts'

/** How the link of a shape names the element that it shows. */
export const ELEMENT_LINK = 'element:'

export type DrawingPoint = { readonly x: number; readonly y: number }
export type DrawingArea = DrawingPoint & { readonly width: number; readonly height: number }

/** A shape, line or layer of a drawing; its place is told from its parent's. */
export type DrawingCell = DrawingArea & {
  readonly id: string
  readonly parent?: string
  /** "element:" and the id of the element that the cell points at. */
  readonly link?: string
  /** As stored: with markup where `html` says so. */
  readonly label?: string
  readonly html: boolean
  readonly vertex: boolean
  readonly edge: boolean
  readonly hidden: boolean
  readonly relative: boolean
  readonly placed: boolean
  readonly points: readonly DrawingPoint[]
}

/** The cells of a drawing's first page, the one that its picture shows. */
export function cellsIn(xml: string): DrawingCell[] {
  const nodes = parseElements(xml)
  const firstPage = nodes.flatMap((node) => [node, ...node.children]).find(({ tag }) => tag === 'diagram')
  return walk(firstPage ? [firstPage] : nodes)
}

export function cellsById(cells: readonly DrawingCell[]): Map<string, DrawingCell> {
  return new Map(cells.map((cell) => [cell.id, cell]))
}

/** The cells among nodes and all that they hold, in the order of the document. */
function walk(nodes: readonly XmlNode[]): DrawingCell[] {
  const cells: DrawingCell[] = []
  const wrapped = new Set<XmlNode>()
  for (const node of everyNode(nodes)) {
    if (wrapped.has(node) || (!isWrapper(node) && node.tag !== 'mxCell')) continue

    const bare = isWrapper(node) ? bareCellIn(node) : undefined
    if (bare) wrapped.add(bare)
    const cell = cellOf(node, bare)
    if (cell) cells.push(cell)
  }
  return cells
}

export function isWrapper({ tag }: XmlNode): boolean {
  return tag === 'UserObject' || tag === 'object'
}

/** The cell that a wrapper gives its id; one with an id of its own is a cell by itself. */
function bareCellIn(wrapper: XmlNode): XmlNode | undefined {
  const inner = childOf(wrapper, 'mxCell')
  return inner?.attrs.get('id') ? undefined : inner
}

function childOf(node: XmlNode, tag: string): XmlNode | undefined {
  return node.children.find((child) => child.tag === tag)
}

function cellOf(node: XmlNode, inner?: XmlNode): DrawingCell | undefined {
  const id = node.attrs.get('id')
  if (!id) return undefined

  const source = inner ?? node
  const said = (name: string) => source.attrs.get(name) || node.attrs.get(name) || undefined
  const parent = said('parent')
  const elementId = pointedAt(node) ?? pointedAt(source)
  const label =
    node.attrs.get('label') ??
    node.attrs.get('value') ??
    source.attrs.get('value') ??
    source.attrs.get('label')
  const geometry = childOf(source, 'mxGeometry') ?? childOf(node, 'mxGeometry')

  return {
    id,
    ...(parent !== undefined && { parent }),
    ...(elementId !== undefined && { link: `${ELEMENT_LINK}${elementId}` }),
    ...(label !== undefined && { label }),
    html: isHtmlStyle(said('style')),
    vertex: said('vertex') === '1',
    edge: said('edge') === '1',
    hidden: said('visible') === '0',
    relative: geometry?.attrs.get('relative') === '1',
    placed: geometry !== undefined,
    points: geometry ? pointsOf(geometry) : [],
    ...pointOf(geometry),
    width: numberOf(geometry?.attrs.get('width')),
    height: numberOf(geometry?.attrs.get('height')),
  }
}

/** The id of the element that a shape's own attributes name. */
export function pointedAt({ attrs }: XmlNode): string | undefined {
  const link = attrs.get('link')
  const linked = link?.startsWith(ELEMENT_LINK) ? link.slice(ELEMENT_LINK.length) : ''
  return linked || attrs.get('bkElement') || undefined
}

export function elementOf({ link }: DrawingCell): string | undefined {
  return link?.slice(ELEMENT_LINK.length)
}

/** Whether a style says that the label holds markup. */
export function isHtmlStyle(style = ''): boolean {
  return style.split(';').some((entry) => entry.trim() === 'html=1')
}

function pointsOf(geometry: XmlNode): DrawingPoint[] {
  return geometry.children
    .flatMap((child) => (child.tag === 'Array' ? child.children : [child]))
    .filter(({ tag }) => tag === 'mxPoint')
    .map(pointOf)
}

function pointOf(node: XmlNode | undefined): DrawingPoint {
  return { x: numberOf(node?.attrs.get('x')), y: numberOf(node?.attrs.get('y')) }
}

function numberOf(value: string | undefined): number {
  const number = Number(value)
  return Number.isFinite(number) ? number : 0
}
