/** Whether an Authorization header carries the token. How long that takes tells nothing about the token. */
export function authorised(header: string | undefined, token: string): boolean {
  const offered = /^bearer\s+(.+)$/is.exec(header?.trim() ?? '')?.[1]
  if (offered?.length !== token.length) return false
  let difference = 0
  for (let at = 0; at < token.length; at += 1) difference |= offered.charCodeAt(at) ^ token.charCodeAt(at)
  return difference === 0
}
