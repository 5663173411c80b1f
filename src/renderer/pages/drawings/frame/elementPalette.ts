import { ELEMENT_LINK } from '#renderer/model/drawings/readDrawing.ts'
import { xmlAttr } from '#renderer/model/drawings/readXml.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { ElementKind } from '#renderer/model/kinds/elementKinds.ts'

type Drawable = Pick<Element, 'id' | 'kind' | 'name'>

/** One group of shapes in the editor's palette. */
export interface PaletteGroup {
  readonly title: { readonly main: string }
  /** Open at first. */
  readonly expand: boolean
  readonly data: readonly {
    readonly title: string
    readonly w: number
    readonly h: number
    readonly xml: string
  }[]
}

const SHAPE = { width: 160, height: 60 }
/** Other kinds follow as the scope lists them. */
const KIND_ORDER: readonly ElementKind[] = ['application', 'function', 'actor', 'step']
const OPEN_KINDS: ReadonlySet<ElementKind> = new Set(['application', 'function'])

/** The elements of the scope, to be drawn as shapes that stand for them. */
export function paletteGroups(
  elements: readonly Drawable[],
  groupTitle: (kind: ElementKind, count: number) => string,
): PaletteGroup[] {
  const kinds = [...new Set(elements.map(({ kind }) => kind))]
  const placeOf = (kind: ElementKind) => (KIND_ORDER.indexOf(kind) + 1 || KIND_ORDER.length + 1) - 1
  return kinds
    .toSorted((one, other) => placeOf(one) - placeOf(other))
    .map((kind) => {
      const own = elements.filter((element) => element.kind === kind)
      return {
        title: { main: groupTitle(kind, own.length) },
        expand: OPEN_KINDS.has(kind),
        data: own.map((element) => ({
          title: element.name || element.id,
          w: SHAPE.width,
          h: SHAPE.height,
          xml: elementShapeXml(element),
        })),
      }
    })
}

function elementShapeXml({ id, name }: Pick<Element, 'id' | 'name'>): string {
  const attributes = [
    ['label', name || id],
    ['link', `${ELEMENT_LINK}${id}`],
    ['bkElement', id],
    ['id', '2'],
  ].map(([field, value]) => ` ${field}="${xmlAttr(value!)}"`)
  return [
    '<mxGraphModel><root><mxCell id="0"/><mxCell id="1" parent="0"/>',
    `<UserObject${attributes.join('')}>`,
    '<mxCell vertex="1" parent="1" style="rounded=0;whiteSpace=wrap;">',
    `<mxGeometry width="${SHAPE.width}" height="${SHAPE.height}" as="geometry"/>`,
    '</mxCell></UserObject></root></mxGraphModel>',
  ].join('')
}
