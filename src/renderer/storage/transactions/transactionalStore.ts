/**
 * Named tables of plain data, changed by pieces of work that land whole or not at all.
 * A value is copied when it is put and when it is read, so nobody shares an object with the store.
 */
export interface TransactionalStore {
  /**
   * Answers what the work answers once all that it wrote has landed; when it fails, nothing has.
   * The work waits on nothing but the transaction's own answers, and has no effect outside it: after a
   * lost connection it runs a second time.
   */
  transaction<Answer>(
    shelves: readonly Shelf[],
    mode: Mode,
    work: (transaction: Transaction) => Promise<Answer>,
  ): Promise<Answer>
}

export type Mode = 'read' | 'write'

/** Reads see what the same transaction has written. `Values` tells what each shelf holds. */
export interface Transaction<Values extends object = Record<string, unknown>> {
  get<Name extends keyof Values & string>(shelf: Name, key: string): Promise<Values[Name] | undefined>
  range<Name extends keyof Values & string>(
    shelf: Name,
    range: ReadRange,
  ): Promise<readonly Entry<Values[Name]>[]>
  put<Name extends keyof Values & string>(shelf: Name, key: string, value: Values[Name]): void
  delete(shelf: keyof Values & string, key: string): void
  deleteRange(shelf: keyof Values & string, range: KeySpan): void
}

export interface Entry<Value = unknown> {
  readonly key: string
  readonly value: Value
}

/** Keys from `from` on and before `below`, in the order of their UTF-16 code units. */
export interface KeySpan {
  readonly from?: string
  readonly below?: string
}

export interface ReadRange extends KeySpan {
  /** The highest keys first. */
  readonly reverse?: boolean
  readonly limit?: number
}

/** The shelves of the six repositories. */
export const REPOSITORY_SHELVES = [
  'meta',
  'scopes',
  'contents',
  'library',
  'bytes',
  'bytesNamed',
  'bytesUnnamed',
  'entries',
  'entryStates',
  'settings',
  'indexLog',
  'people',
  'peopleLog',
  'peopleRemoved',
  'peopleDistinct',
  'appliedSteps',
] as const

/** What this browser remembers of folders, and changes of several scopes that their pages have not finished. */
const FOLDER_SHELVES = ['folders', 'folderData'] as const

export const SHELVES = [...REPOSITORY_SHELVES, ...FOLDER_SHELVES] as const

export type Shelf = (typeof SHELVES)[number]

export function isEmptySpan({ from, below }: KeySpan): boolean {
  return from !== undefined && below !== undefined && from >= below
}

export function spanHolds({ from, below }: KeySpan, key: string): boolean {
  return (from === undefined || key >= from) && (below === undefined || key < below)
}

export function inactive(message: string): DOMException {
  return new DOMException(message, 'TransactionInactiveError')
}

export function readOnly(): DOMException {
  return new DOMException('a read transaction writes nothing', 'ReadOnlyError')
}
