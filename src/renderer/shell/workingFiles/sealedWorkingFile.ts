import type { SavedDocument } from '#renderer/host/documentGateway.ts'
import type { AskPassword } from '#renderer/kit/prompts/usePasswordPrompt.tsx'
import type {
  CarriedWorkingFile,
  CarryOptions,
  Interchange,
} from '#renderer/model/repositories/interchange.ts'

const SEALED_FILE_MEDIA_TYPE = 'application/vnd.brackwyn.tolmar'

export interface Sealing {
  /** Makes the copy. */
  readonly carry: (choice?: Pick<CarryOptions, 'withoutNames'>) => Promise<CarriedWorkingFile>
  readonly askPassword: AskPassword
  readonly sealBytes: Interchange['sealBytes']
}

export interface SealedWorkingFile {
  readonly carried: CarriedWorkingFile
  readonly doc: SavedDocument
}

/** A copy of the work under a password that the person chooses; nothing when they cancel. */
export async function sealedWorkingFile(given: Sealing): Promise<SealedWorkingFile | undefined> {
  const { carry, askPassword, sealBytes } = given
  // First, so that nobody thinks up a password for work that cannot be copied.
  const named = await carry()
  const answer = await askPassword('set')
  if (!answer) return undefined

  const carried = answer.withoutNames ? await carry({ withoutNames: true }) : named
  const bytes = await sealBytes(carried.bytes, answer.password)
  return { carried, doc: { name: carried.name, bytes, mediaType: SEALED_FILE_MEDIA_TYPE } }
}
