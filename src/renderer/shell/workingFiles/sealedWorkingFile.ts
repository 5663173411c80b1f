import type { SavedDocument } from '#renderer/host/documentGateway.ts'
import type { AskPassword } from '#renderer/kit/prompts/usePasswordPrompt.tsx'
import type { UnderWay } from '#renderer/kit/prompts/useUnderWay.tsx'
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
  readonly underWay: UnderWay
  /** What is said while the copy is made. */
  readonly saying: string
}

export interface SealedWorkingFile {
  readonly carried: CarriedWorkingFile
  readonly doc: SavedDocument
}

/** A copy of the work under a password that the person chooses; nothing when they cancel. */
export async function sealedWorkingFile(given: Sealing): Promise<SealedWorkingFile | undefined> {
  const { carry, askPassword, sealBytes, underWay, saying } = given
  // First, since a large organisation takes minutes to read.
  const answer = await askPassword('set')
  if (!answer) return undefined

  return underWay(saying, async () => {
    const carried = await carry({ withoutNames: answer.withoutNames })
    const bytes = await sealBytes(carried.bytes, answer.password)
    return { carried, doc: { name: carried.name, bytes, mediaType: SEALED_FILE_MEDIA_TYPE } }
  })
}
