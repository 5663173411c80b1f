/** A drawing that somebody made by hand. */
export function DrawingHost() {
  return null
}
