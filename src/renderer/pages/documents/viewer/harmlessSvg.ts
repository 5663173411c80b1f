const ADDRESSES = ['action', 'background', 'formaction', 'href', 'poster', 'src', 'xlink:href']
const LEADS_NOWHERE = /^(?:data:|#)/
/** What runs, leads the page elsewhere, or changes an address later. */
const ACTIVE = 'script, iframe, object, embed, animate, set, base, link, meta'
/** What runs, or holds several addresses. No drawing needs it. */
const NEVER_KEPT = /^(?:on|srcset$)/

const FETCHED = /url\(\s*["']?(?!["'\s]*(?:data:|#))[^)]*\)|@import[^;]*;?/gi
/** Other ways to fetch from a style, and escapes by which one could be hidden. No drawing needs them. */
const HIDDEN = /\\|image-set|src\(|@import/i

/**
 * The text of a diagram can name pictures and styles of the web, which would be fetched as soon as the drawing is
 * shown. It is read in a document of its own, where nothing loads.
 */
export function harmlessSvg(svg: string): string {
  const { body } = new DOMParser().parseFromString(svg, 'text/html')
  for (const element of body.querySelectorAll(ACTIVE)) element.remove()
  for (const element of body.querySelectorAll('*')) {
    for (const name of element.getAttributeNames()) {
      const value = element.getAttribute(name) ?? ''
      const leads = ADDRESSES.includes(name) && !LEADS_NOWHERE.test(value)
      if (leads || NEVER_KEPT.test(name)) element.removeAttribute(name)
      else if (/[(\\]/.test(value)) element.setAttribute(name, harmlessStyle(value))
    }
    if (element.localName === 'style') element.textContent = harmlessStyle(element.textContent)
  }
  return body.innerHTML
}

function harmlessStyle(style: string): string {
  const kept = style.replaceAll(FETCHED, 'none')
  return HIDDEN.test(kept) ? '' : kept
}
