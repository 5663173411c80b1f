/** What applications use and run on. */
export function TechnologyHost() {
  return null
}
