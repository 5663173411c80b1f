/** The decisions of the open scope, and of those above it. */
export function DecisionsHost() {
  return null
}
