/** By the browser's own reader, which is as strict as the drawing editor. Where there is none, all passes. */
export function isDrawing(xml: string): boolean {
  if (typeof DOMParser === 'undefined') return true
  const read = new DOMParser().parseFromString(xml, 'text/xml')
  return !read.querySelector('parsererror') && /^(mxfile|mxGraphModel)$/.test(read.documentElement.tagName)
}

/** Whether one can draw on a stored text. In place of any other the editor begins anew, and a save would replace it. */
export function canBeDrawnOn(xml: string): boolean {
  // The editor passes over control characters, which only other programs write.
  return xml.trim() === '' || isDrawing(xml.replaceAll(/\p{Cc}/gu, ' '))
}
