import type { Element } from '../kinds/element.ts'
import { labelText } from './labelText.ts'
import { isHtmlStyle, isWrapper, pointedAt } from './readDrawing.ts'
import { endOfTag, everyNode, markupText, parseElements, withAttribute, type XmlNode } from './readXml.ts'

/**
 * A drawing whose shapes bear the names that their elements have now. Nothing else in the text changes,
 * so that a drawing with the right names is the same to the byte.
 */
export function withElementNames(xml: string, elements: readonly Pick<Element, 'id' | 'name'>[]): string {
  const names = new Map(elements.map(({ id, name }) => [id, name]))
  let written = ''
  let copied = 0
  for (const node of everyNode(parseElements(xml))) {
    const name = names.get(pointedAt(node) ?? '')
    if (!name) continue

    const attribute = isWrapper(node) ? 'label' : 'value'
    const html = isHtmlStyle(styleOf(node))
    if (labelText(node.attrs.get(attribute), html) === name) continue

    const end = endOfTag(xml, node.at)
    const raw = xml.slice(node.at, end)
    written += xml.slice(copied, node.at) + withAttribute(raw, attribute, html ? markupText(name) : name)
    copied = node.at + raw.length
  }
  return written + xml.slice(copied)
}

/** A wrapper bears the label, the cell in it the style. */
function styleOf(node: XmlNode): string | undefined {
  if (!isWrapper(node)) return node.attrs.get('style')
  return node.children
    .map(({ tag, attrs }) => (tag === 'mxCell' ? attrs.get('style') : undefined))
    .find(Boolean)
}
