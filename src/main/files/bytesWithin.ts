/**
 * All that a server answers, where it is no more than this. The limit counts what arrives unpacked: a few bytes may become
 * more than the engine can hold, which ends the process rather than fail.
 */
export async function bytesWithin({ body }: Response, limit: number): Promise<Buffer> {
  const parts: Uint8Array[] = []
  let size = 0
  for await (const part of body ?? []) {
    parts.push(part)
    size += part.length
    if (size > limit) throw new Error('the server answers more than it should')
  }
  return Buffer.concat(parts)
}
