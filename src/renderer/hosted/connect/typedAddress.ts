/** The origin of the server that somebody typed or a link names; nothing where it is no web address. */
export function typedAddress(text: string): string | undefined {
  const written = text.trim()
  const address = /^[a-z][a-z\d+.-]*:\/\//i.test(written) ? written : `https://${written}`
  // Browsers write a blank in a host's name as "%20", where others refuse it.
  if (/\s/.test(written) || !URL.canParse(address)) return undefined
  const { origin, protocol, username, password } = new URL(address)
  return /^https?:$/.test(protocol) && username === '' && password === '' ? origin : undefined
}
