/** What rests on a platform. */
export function PlatformHost() {
  return null
}
