import type { Interchange } from '#renderer/model/repositories/interchange.ts'

import { bringIn } from './bringIn.ts'
import { carryOut } from './carryOut.ts'
import { checkArrival } from './checkArrival.ts'
import { openWorkingFile } from './openWorkingFile.ts'
import { isSealed, sealBytes, unsealBytes } from './sealBytes.ts'

/** All that working files take. The page loads it, with the zip library, when somebody first needs it. */
export const WORKING_FILE_INTERCHANGE: Interchange = {
  carryOut,
  open: openWorkingFile,
  bringIn,
  check: checkArrival,
  isSealed: async (bytes) => isSealed(bytes),
  sealBytes,
  unsealBytes,
}
