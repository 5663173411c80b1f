import { useCallback } from 'react'

import { mayChangeIn } from '#renderer/model/people/managedReach.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** Whether the person may say who holds a role: managers may for their own people, also where they only read. */
export function useMayStaff({ heldHere }: UnitViews, readOnly: boolean) {
  const { people, manages } = useParts().people
  const isRegisterRead = people !== undefined
  return useCallback(
    (unitId: string, roleId: string) =>
      isRegisterRead && (!readOnly || (heldHere(unitId) && mayChangeIn(manages, unitId, roleId))),
    [isRegisterRead, manages, readOnly, heldHere],
  )
}
