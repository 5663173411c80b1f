import { inflateSync } from 'fflate'

/** Far more than anybody draws on a page: a few packed letters may become very many. */
const MOST_BYTES = 2 ** 26

/** By the browser's own reader, which is as strict as the drawing editor. Where there is none, all passes. */
export function isDrawing(xml: string): boolean {
  return typeof DOMParser === 'undefined' || drawingIn(xml) !== undefined
}

function drawingIn(xml: string): Document | undefined {
  const read = new DOMParser().parseFromString(xml, 'text/xml')
  const isRead =
    !read.querySelector('parsererror') && /^(mxfile|mxGraphModel)$/.test(read.documentElement.tagName)
  return isRead ? read : undefined
}

/** Whether one can draw on a stored text. In place of any other the editor begins anew, and a save would replace it. */
export function canBeDrawnOn(xml: string): boolean {
  // The editor passes over control characters, which only other programs write.
  const text = xml.replaceAll(/\p{Cc}/gu, ' ')
  if (text.trim() === '') return true
  const drawing = drawingIn(text)
  return drawing !== undefined && [...drawing.querySelectorAll('diagram')].every(isWhole)
}

/** Other programs pack the pages of a drawing, and of a packed page that is damaged the editor shows nothing. */
function isWhole({ childElementCount, textContent }: Element): boolean {
  const text = textContent.trim()
  if (childElementCount > 0 || text === '') return true
  try {
    return canBeDrawnOn(text.startsWith('<') ? text : unpacked(text))
  } catch {
    return false
  }
}

function unpacked(text: string): string {
  const packed = Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0))
  const content = inflateSync(packed, { out: new Uint8Array(MOST_BYTES) })
  return decodeURIComponent(new TextDecoder().decode(content))
}
