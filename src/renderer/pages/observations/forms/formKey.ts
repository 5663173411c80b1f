import type { KeyboardEvent } from 'react'

import { claimKey, commandKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'

interface FormActs {
  record(): void
  /** Absent where something around the form hears Escape. */
  cancel?(): void
}

/** The keys of a form: its fields have several lines, so that only Ctrl or Cmd with Enter records. */
export function formKey(key: KeyboardEvent, { record, cancel }: FormActs): void {
  if (keyClaimed(key)) return
  const act = key.key === 'Escape' ? cancel : key.key === 'Enter' && commandKey(key) ? record : undefined
  if (!act) return
  claimKey(key)
  act()
}
