import type { AskPassword } from '#renderer/kit/prompts/usePasswordPrompt.tsx'
import type { Interchange } from '#renderer/model/repositories/interchange.ts'

export interface Unsealing {
  readonly interchange: Pick<Interchange, 'isSealed' | 'unsealBytes'>
  readonly askPassword: AskPassword
  /** What is said after a password that does not open the file. */
  readonly wrong: string
  /** The file's name. */
  readonly file: string
}

/** The bytes to open, asked for their password until it fits; nothing when the person cancels. */
export async function unsealedBytes(bytes: Uint8Array, given: Unsealing): Promise<Uint8Array | undefined> {
  const { interchange, askPassword, wrong, file } = given
  if (!(await interchange.isSealed(bytes))) return bytes

  let answer = await askPassword('enter', undefined, file)
  while (answer) {
    const plain = await interchange.unsealBytes(bytes, answer.password)
    if (plain) return plain
    answer = await askPassword('enter', wrong, file)
  }
  return undefined
}
