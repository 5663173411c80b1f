import { type FileLanding, landWorkingFile } from './landWorkingFile.ts'
import { tellFailure } from './tellFailure.ts'
import { unsealedBytes } from './unsealedBytes.ts'
import type { WorkingFileSeams } from './workingFileSeams.ts'

/** Opens a file that a person chose or the system handed over, sealed or not. */
export async function unsealAndLand(
  { askPassword, landing: prompts, interchange, chooseDestination, ...seams }: WorkingFileSeams,
  landing: Omit<FileLanding, 'chooseDestination' | 'interchange' | 'prompts' | 'underWay'>,
): Promise<void> {
  const { name: file, bytes: given, s } = landing
  const underWay: FileLanding['underWay'] = (work) =>
    seams.underWay(s('openInto.opening', { name: file }), work)
  try {
    const bytes = await unsealedBytes(given, {
      interchange: {
        isSealed: interchange.isSealed,
        unsealBytes: (...sealed) => underWay(() => interchange.unsealBytes(...sealed)),
      },
      askPassword,
      wrong: s('seal.wrong'),
      file,
    })
    if (bytes) await landWorkingFile({ ...landing, bytes, prompts, interchange, chooseDestination, underWay })
  } catch (cause) {
    tellFailure(cause, 'shell.processFailed', landing)
  }
}
