import type { Recorder } from '#renderer/model/kinds/observation.ts'
import { whoRecords } from '#renderer/model/people/recorder.ts'
import { meIn } from '#renderer/model/people/registerEntry.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { signedIn } from '../readers/observation/recorderName.ts'

/** Who records what is written on this page; nothing where nobody has said who uses the app. */
export function useRecordedBy(): Recorder | undefined {
  const { access } = usePersonNames()
  // An account is known before the register is read, and also where it does not read.
  const me = meIn(access?.me, access?.people ?? [])
  return whoRecords(signedIn(access), me?.name === undefined ? undefined : me.id)
}
