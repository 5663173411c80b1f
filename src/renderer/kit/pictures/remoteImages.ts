import { dataUrl } from './dataUrl.ts'

/** An image without an address would have the renderer fetch the page itself. */
const BLANK = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw=='

export interface InlinedImages {
  /** What is blank in the picture: each by its alternative text, or else its address. */
  readonly missing: readonly string[]
  putBack(): void
}

/**
 * Gives every image its bytes as its address, as a picture needs them. Addresses come from stored scopes, so only the
 * page's own are fetched; any other image stays blank.
 */
export async function inlineRemoteImages(page: Element): Promise<InlinedImages> {
  const found = [...page.querySelectorAll('img[src], image[href]')].flatMap((element) => {
    const attribute = element.matches('img') ? 'src' : 'href'
    const address = element.getAttribute(attribute) ?? ''
    return address === '' || address.startsWith('data:') ? [] : [{ element, attribute, address }]
  })
  const bytes = await Promise.all(found.map(({ address }) => bytesAt(address).catch(() => undefined)))

  found.forEach(({ element, attribute }, index) => element.setAttribute(attribute, bytes[index] ?? BLANK))
  return {
    missing: found
      .filter((_, index) => bytes[index] === undefined)
      .map(({ element, address }) => element.getAttribute('alt') || address),
    putBack() {
      for (const { element, attribute, address } of found) element.setAttribute(attribute, address)
    },
  }
}

async function bytesAt(address: string): Promise<string> {
  const { protocol, host } = new URL(address, document.baseURI)
  const isOwn = protocol === location.protocol && host === location.host
  if (!isOwn && protocol !== 'blob:') throw new Error('not an address of this page')

  const answer = await fetch(address)
  if (!answer.ok) throw new Error(`HTTP ${answer.status}`)
  return dataUrl(await answer.blob(), 'could not read an image')
}
