import { isSafeLinkUrl } from '#renderer/model/scopes/scopeLinks.ts'

const ADDRESSES = ['action', 'background', 'formaction', 'href', 'poster', 'src']
const LEADS_NOWHERE = /^(?:data:|#)/
/** What runs, leads the page elsewhere, or changes an address later. */
const ACTIVE = 'script, iframe, object, embed, animate, set, base, link, meta'
/** What runs, holds several addresses, or changes where the others lead. No drawing needs it. */
const NEVER_KEPT = /^(?:on|base$|srcset$)/
/** In the picture of a drawing, the drawing itself: only its editor reads it. */
const SOURCE = 'content'

const FETCHED = /url\(\s*["']?(?!["'\s]*(?:data:|#))[^)]*\)|@import[^;]*;?/gi
/** Other ways to fetch from a style, and escapes by which one could be hidden. No drawing needs them. */
const HIDDEN = /\\|image-set|src\(|@import/i

/**
 * The text of a diagram can name pictures and styles of the web, which would be fetched as soon as the drawing is
 * shown. It is read in a document of its own, where nothing loads.
 */
export function harmlessSvg(svg: string): string {
  const { body } = new DOMParser().parseFromString(svg, 'text/html')
  makeHarmless(body)
  return body.innerHTML
}

/** A picture as a file, which any program may open. A person can still follow its links there. */
export function harmlessSvgFile(svg: string): string {
  const file = new DOMParser().parseFromString(svg, 'image/svg+xml')
  if (file.querySelector('parsererror')) throw new Error('the picture cannot be read')
  makeHarmless(file, isSafeLinkUrl)
  // What stands before the picture could name a style sheet, and is left out.
  return new XMLSerializer().serializeToString(file.documentElement)
}

function makeHarmless(drawn: ParentNode, mayLink: (address: string) => boolean = () => false): void {
  for (const element of drawn.querySelectorAll(ACTIVE)) element.remove()
  for (const element of drawn.querySelectorAll('*')) {
    const isLink = element.localName === 'a'
    for (const { name, localName, value } of Array.from(element.attributes)) {
      const leads = ADDRESSES.includes(localName) && !LEADS_NOWHERE.test(value) && !(isLink && mayLink(value))
      if (leads || NEVER_KEPT.test(localName)) element.removeAttribute(name)
      else if (name !== SOURCE && /[(\\]/.test(value)) element.setAttribute(name, harmlessStyle(value))
    }
    if (element.localName === 'style') element.textContent = harmlessStyle(element.textContent)
  }
}

function harmlessStyle(style: string): string {
  const kept = style.replaceAll(FETCHED, 'none')
  return HIDDEN.test(kept) ? '' : kept
}
