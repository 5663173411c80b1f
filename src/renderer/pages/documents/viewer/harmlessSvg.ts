const ADDRESSES = ['href', 'xlink:href', 'src']
const FETCHED = /url\(\s*(["']?)(?!\s*(?:data:|#))[^)]*\)/gi
const IMPORTED = /@import[^;]*;?/gi
const LEADS_NOWHERE = /^(?:data:|#)/

/**
 * The text of a diagram can name pictures and styles of the web, which would be fetched as soon as the drawing is
 * shown. It is read in a document of its own, where nothing loads.
 */
export function harmlessSvg(svg: string): string {
  const { body } = new DOMParser().parseFromString(svg, 'text/html')
  for (const element of body.querySelectorAll('*')) {
    for (const name of element.getAttributeNames()) {
      const value = element.getAttribute(name) ?? ''
      const leads = ADDRESSES.includes(name) && !LEADS_NOWHERE.test(value)
      if (leads || name.startsWith('on')) element.removeAttribute(name)
      else if (/url\(/i.test(value)) element.setAttribute(name, value.replaceAll(FETCHED, 'none'))
    }
    if (element.localName === 'style') {
      element.textContent = element.textContent.replaceAll(IMPORTED, '').replaceAll(FETCHED, 'none')
    }
  }
  return body.innerHTML
}
