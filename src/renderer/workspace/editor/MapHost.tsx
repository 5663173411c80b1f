/** What covers each function, as a map. */
export function MapHost() {
  return null
}
