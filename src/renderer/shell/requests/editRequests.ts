interface Asked {
  readonly page: string
  readonly id: string
}

let asked: Asked | undefined

/** The page that opens on this record next is to open it for writing. */
export function askToEdit(page: string, id: string): void {
  asked = { page, id }
}

/** Answers once whether that was asked. */
export function takeEditAsked(page: string, id: string): boolean {
  const isAsked = asked?.page === page && asked.id === id
  if (isAsked) asked = undefined
  return isAsked
}
