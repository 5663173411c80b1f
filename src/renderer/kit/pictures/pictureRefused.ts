/** The name of the error that says the browser would not draw a page as a picture. */
const PICTURE_REFUSED = 'PictureRefused'

/** A page that cannot be drawn is told by an event, which says nothing to a person. */
export function refused(cause: unknown): unknown {
  if (!isEvent(cause)) return cause
  const error = new Error(`the browser could not draw the page as an image (an ${cause.type} event)`)
  error.name = PICTURE_REFUSED
  return error
}

export function isRefused(cause: unknown): boolean {
  return isEvent(cause) || (cause instanceof Error && cause.name === PICTURE_REFUSED)
}

function isEvent(cause: unknown): cause is Event {
  return typeof Event !== 'undefined' && cause instanceof Event
}
