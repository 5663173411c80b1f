/** The operating model, as it holds for the open scope. */
export function OperatingHost() {
  return null
}
