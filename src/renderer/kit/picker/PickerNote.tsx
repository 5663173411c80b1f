import type { ReactNode } from 'react'

import { FieldText } from '../fields/FieldText.tsx'

/** Why a list has no options. It stays while it says nothing, so that what comes into it is read out. */
export function PickerNote({ children }: { children: ReactNode }) {
  return (
    <div aria-live="polite" className="kit-picker__note">
      {children && <FieldText>{children}</FieldText>}
    </div>
  )
}
