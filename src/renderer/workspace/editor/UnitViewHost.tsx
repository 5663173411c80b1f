/** The units of the scope, as a chart or a Conway map. */
export function UnitViewHost() {
  return null
}
