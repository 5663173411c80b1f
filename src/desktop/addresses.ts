/** The engine knows no schemes of ours: there, each one is a host of its own that leads to this process. */
export function toEngine(address: string): string {
  return address.replace(/^(app|drawing):\/\/local(?=[/?#]|$)/i, (_, scheme: string) => originOf(scheme))
}

export function fromEngine(address: string): string {
  return address.replace(/^http:\/\/(app|drawing)\.localhost(?=[/?#]|$)/, '$1://local')
}

/** The same inside a content policy, where origins stand between other words. */
export function policyToEngine(policy: string): string {
  return policy.replace(/(?<=^|[\s;,])(app|drawing):\/\/local(?=[/\s;,]|$)/gi, (_, scheme: string) =>
    originOf(scheme),
  )
}

/** What a page and its frames know each other by, in `postMessage` for example. */
export function originOf(scheme: string): string {
  return `http://${scheme.toLowerCase()}.localhost`
}
