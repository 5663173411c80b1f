import type { Place } from '#shared/places/place.ts'

import type { RestoreSubject } from './restoreCommand.ts'

const WHATS: readonly RestoreSubject['what'][] = ['diagram', 'description', 'decision']

/** The page of the history, narrowed to what happened to one thing. */
export function historyOf(what: RestoreSubject['what'], id: string): Pick<Place, 'id' | 'page'> {
  return { page: 'history', id: subjectValue({ what, id }) }
}

/** A subject as a place and a list of choices hold it; everything is the empty text. */
export const subjectValue = (subject: RestoreSubject | undefined): string =>
  subject ? `${subject.what}:${subject.id}` : ''

export function subjectFrom(value: string): RestoreSubject | undefined {
  const at = value.indexOf(':')
  const what = WHATS.find((each) => each === value.slice(0, Math.max(at, 0)))
  return what && { what, id: value.slice(at + 1) }
}
