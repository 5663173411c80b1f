import type { KeyValueStore } from '#renderer/host/browserStorage.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import { same } from '#renderer/model/lists/sameData.ts'

import type { BroughtAnswer, BroughtWork } from '../kept/broughtWork.ts'
import type { Source, SourceOptions } from '../kept/source.ts'
import { type EarlierReading, type Left, type Seen, readEarlier } from './readEarlier.ts'

/** The subjects of the history entries that bringing earlier work over makes. */
export interface EarlierWords {
  readonly earlier: string
  readonly again: string
  readonly beforeAgain: string
}

const EARLIER_WORDS: EarlierWords = {
  earlier: 'Brought over from this browser’s earlier storage',
  again: 'Brought over again from this browser’s earlier storage',
  beforeAgain: 'Before bringing this over again from this browser’s earlier storage',
}

/** What became of the work of earlier versions, and a person's answers about it. */
export interface EarlierWork {
  standing(): Promise<EarlierStanding>
  /** Without addresses the answer is about all that is asked. */
  bringOver(addresses?: readonly string[]): Promise<BroughtAnswer>
  leave(addresses?: readonly string[]): Promise<BroughtAnswer>
}

export interface EarlierStanding extends BroughtAnswer {
  /** The person is to say whether any of it is to come over. */
  readonly asking: boolean
  readonly left: readonly Left[]
}

/** What was seen of the earlier work when it was last brought over. */
interface Note {
  readonly seen: Readonly<Record<string, Seen>>
  readonly left: readonly Left[]
  readonly asking?: true
}

/** Set once the database holds the earlier work: should it be emptied, nothing comes back unasked. */
const EARLIER_MARKER = 'tolmar.repositories'

/** Brings over, as the source starts, what earlier versions kept, and what they have saved since. */
export function bringingEarlier(
  storage: KeyValueStore,
  words: EarlierWords = EARLIER_WORDS,
): NonNullable<SourceOptions['bring']> {
  return {
    async prepare(lastNote, isFresh) {
      const note = asNote(lastNote)
      if (!isFresh && note.asking) return undefined

      const reading = await readEarlier(storage)
      if (isFresh) {
        const asks = isMarked(storage) && reading.scopes.length > 0
        return workOf(reading, asks ? [] : reading.scopes, words, 'earlier', asks)
      }
      const changed = reading.scopes.filter(({ address }) => !same(reading.seen[address], note.seen[address]))
      if (changed.length === 0 && same(reading.left, note.left)) return undefined
      return workOf(reading, changed, words, 'again')
    },
    started: () => mark(storage),
  }
}

export function earlierOf(
  source: Source,
  storage: KeyValueStore,
  words: EarlierWords = EARLIER_WORDS,
): EarlierWork {
  return {
    async standing() {
      const { note, refused = [], diverged = [] } = (await source.lastBrought()) ?? {}
      const { asking = false, left } = asNote(note)
      return { asking, left, refused, diverged }
    },
    bringOver: (addresses) => answered(addresses, () => ({ force: true })),
    leave: (addresses) => answered(addresses, (settle) => ({ settle })),
  }

  function answered(
    addresses: readonly string[] | undefined,
    answer: (wanted: readonly string[]) => Partial<BroughtWork>,
  ): Promise<BroughtAnswer> {
    return source.bring(async (last) => {
      const reading = await readEarlier(storage)
      const note = asNote(last?.note)
      const wanted = addresses ?? (note.asking ? Object.keys(reading.seen) : (last?.diverged ?? []))

      const others = Object.entries(note.seen).filter(([address]) => !wanted.includes(address))
      const now = wanted.flatMap((address) => {
        const seen = reading.seen[address]
        return seen ? [[address, seen] as const] : []
      })
      const seen = Object.fromEntries([...others, ...now])
      const scopes = reading.scopes.filter(({ address }) => wanted.includes(address))
      const stillAsks = note.asking === true && addresses !== undefined
      return { ...workOf({ ...reading, seen }, scopes, words, 'again', stillAsks), ...answer(wanted) }
    })
  }
}

function workOf(
  { seen, left }: Pick<EarlierReading, 'left' | 'seen'>,
  scopes: BroughtWork['scopes'],
  words: EarlierWords,
  subject: 'again' | 'earlier',
  asks = false,
): BroughtWork {
  const note: Note = { seen, left, ...(asks && { asking: true }) }
  return { scopes, subject: words[subject], safeguard: words.beforeAgain, note }
}

function asNote(value: unknown): Note {
  const isNote = isPlainRecord(value) && isPlainRecord(value.seen) && Array.isArray(value.left)
  return isNote ? (value as unknown as Note) : { seen: {}, left: [] }
}

function isMarked(storage: KeyValueStore): boolean {
  try {
    return storage.getItem(EARLIER_MARKER) !== null
  } catch {
    return false
  }
}

function mark(storage: KeyValueStore): void {
  try {
    if (storage.getItem(EARLIER_MARKER) !== null) return
    storage.setItem(EARLIER_MARKER, JSON.stringify({ copied: new Date().toISOString() }))
  } catch {
    // The next start tries again.
  }
}
