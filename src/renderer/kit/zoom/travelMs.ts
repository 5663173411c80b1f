/** How long the view of a canvas travels: not at all for whoever asked the system for less motion. */
export function travelMs(): number {
  return matchMedia('(prefers-reduced-motion: reduce)').matches ? 0 : 300
}
