/** Who uses a service, and what it rests on. */
export function ServiceHost() {
  return null
}
