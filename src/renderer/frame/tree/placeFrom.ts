import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { Place } from '#shared/places/place.ts'

/** Where a place of the organisation opens: the operating model shows what holds for the scope that is open. */
export function placeFrom(isScopeOpen: boolean, at: string, asked: Place): Place {
  const isOperating = asked.page === 'operating' && asked.scope === ROOT_SCOPE
  return isScopeOpen && isOperating ? { ...asked, scope: at } : asked
}
