/** One plan of the open scope. */
export function PlanHost() {
  return null
}
