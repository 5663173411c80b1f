/** What was seen in the open scope, and what follows from it. */
export function ObservationsHost() {
  return null
}
