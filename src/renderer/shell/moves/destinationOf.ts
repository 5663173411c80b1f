import { given } from '#shared/given.ts'
import { isPage } from '#shared/places/pages.ts'
import type { Place } from '#shared/places/place.ts'

import type { ScopePage } from '../places/scopePage.ts'

/** The place that a page of a scope is; nothing for what no place can say, such as a view still to be made. */
export function destinationOf(scope: string, asked: ScopePage | undefined): Place | undefined {
  if (!asked) return { scope }
  const { page, id, select, tab, edit, field, line } = asked
  if (!isPage(page) || line !== undefined) return undefined
  return { scope, page, ...given({ id, select, tab, edit, field }) }
}
