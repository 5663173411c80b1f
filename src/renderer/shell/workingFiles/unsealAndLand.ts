import { type FileLanding, landWorkingFile } from './landWorkingFile.ts'
import { tellFailure } from './tellFailure.ts'
import { unsealedBytes } from './unsealedBytes.ts'
import type { WorkingFileSeams } from './workingFileSeams.ts'

/** Opens a file that a person chose or the system handed over, sealed or not. */
export async function unsealAndLand(
  { askPassword, landing: prompts, interchange, chooseDestination }: WorkingFileSeams,
  landing: Omit<FileLanding, 'chooseDestination' | 'interchange' | 'prompts'>,
): Promise<void> {
  const { name: file, bytes: given, s } = landing
  try {
    const bytes = await unsealedBytes(given, { interchange, askPassword, wrong: s('seal.wrong'), file })
    if (bytes) await landWorkingFile({ ...landing, bytes, prompts, interchange, chooseDestination })
  } catch (cause) {
    tellFailure(cause, 'shell.processFailed', landing)
  }
}
