/** The plans of the open scope, and of those below it. */
export function RoadmapHost() {
  return null
}
