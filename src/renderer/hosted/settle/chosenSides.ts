import { recordIn } from '#shared/files/jsonRecord.ts'

export type Side = 'first' | 'second'
/** By field: whose words are to hold. The first are theirs. */
export type ChosenSides = Readonly<Record<string, Side>>

const keyOf = (changeId: string) => `tolmar.hosted.chosen:${changeId}`

/** What was chosen in this tab before it was loaded again. */
export function chosenOf(changeId: string): ChosenSides {
  try {
    const kept = recordIn(sessionStorage.getItem(keyOf(changeId)) ?? undefined) ?? {}
    return Object.fromEntries(
      Object.entries(kept).filter((entry): entry is [string, Side] =>
        ['first', 'second'].includes(entry[1] as string),
      ),
    )
  } catch {
    return {}
  }
}

/** Without sides nothing is kept any longer. */
export function keepChosen(changeId: string, sides?: ChosenSides): void {
  try {
    if (sides) sessionStorage.setItem(keyOf(changeId), JSON.stringify(sides))
    else sessionStorage.removeItem(keyOf(changeId))
  } catch {
    // A reload asks for the choice once more.
  }
}
