import { listeners } from '#shared/listeners.ts'

interface Asked {
  readonly page: string
  readonly id: string
}

let asked: Asked | undefined

/** Tells the pages that are open of each new request. */
export const editAsked = listeners()

/** The page that shows this record, now or next, is to open it for writing. */
export function askToEdit(page: string, id: string): void {
  asked = { page, id }
  editAsked.tell()
}

/** Answers once whether that was asked. */
export function takeEditAsked(page: string, id: string): boolean {
  const isAsked = asked?.page === page && asked.id === id
  if (isAsked) asked = undefined
  return isAsked
}

/** Leaves a request that was taken to the next page, unless something else was asked since. */
export function handBackEdit(page: string, id: string): void {
  asked ??= { page, id }
}
