import type { CheckInstance } from '#renderer/model/findings/checkInstances.ts'
import type { CheckRow } from '#renderer/model/findings/checksByCategory.ts'
import { type Place, type WalkedFinding, writeFinding } from '#shared/places/place.ts'

export type OpenableInstance = CheckInstance & Required<Pick<CheckInstance, 'opens'>>

/** What can be gone through one by one: there is a page on which to put it right. */
export function walkable({ shown }: Pick<CheckRow, 'shown'>): readonly OpenableInstance[] {
  return shown.filter((instance): instance is OpenableInstance => instance.opens !== undefined)
}

/** Where a finding is put right, with the way on to the others of its check. */
export function walkTo({ key: check, id, opens }: OpenableInstance, home: string): Place {
  return { ...opens, finding: writeFinding({ check, home, id }) }
}

/** Back at the checks, on the finding that was walked. */
export function walkedFrom({ check, home, id }: WalkedFinding): Place {
  return { scope: home, page: 'checks', id: check, select: id }
}
