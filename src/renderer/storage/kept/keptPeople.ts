/*
 * Keeps the register of people, the pairs answered as distinct and the ids that were removed, each
 * on a shelf of its own. A change is worked out by changePeople from the whole register, and only
 * the difference is written, together with one numbered log line. That number, joined to the
 * store's nonce, is the revision by which readers ask what changed and by which the copy held in
 * memory is known to be current.
 */
import { type DistinctPair, pairKey } from '#renderer/model/people/distinctPairs.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import {
  type Minting,
  type PeopleChange,
  type PeopleChanged,
  changePeople,
} from '#renderer/model/repositories/changePeople.ts'
import type { PeopleChanges, PeopleListing } from '#renderer/model/repositories/peopleRepository.ts'
import type { Refused } from '#renderer/model/repositories/repositories.ts'
import { isRefused } from '#renderer/model/repositories/scopeWork.ts'

import { sequenceKey } from '../transactions/shelfKeys.ts'
import { linesAfter } from './indexLog.ts'
import { type KeptTransaction, metaOf } from './keptShelves.ts'
import { type PeopleApplied, PeopleRegister } from './peopleRegister.ts'
import type { Source } from './source.ts'

/** How many changes back a reader can still be told what changed. */
const LINES_KEPT = 1000
const META_KEY = 'people'

/** The register of people in the source's store. Each change is worked out and written in one transaction. */
export class KeptPeople extends PeopleRegister {
  readonly id: string
  readonly #source: Source
  readonly #minting: Minting
  /** The register as the last change left it: hundreds of people may be added one after the other. */
  #left: Pick<PeopleApplied, 'distinct' | 'people' | 'revision'> | undefined

  constructor(source: Source, minting: Minting = {}) {
    super()
    this.id = source.id
    this.#source = source
    this.#minting = minting
  }

  list(): Promise<PeopleListing> {
    return this.#source.read(async (tx) => ({
      revision: await revisionOf(tx),
      people: await valuesOn(tx, 'people'),
      removed: (await tx.range('peopleRemoved', {})).map(({ key }) => key),
      distinct: await valuesOn(tx, 'peopleDistinct'),
    }))
  }

  read(id: string): Promise<RegisterEntry | undefined> {
    return this.#source.read((tx) => tx.get('people', id))
  }

  since(revision: string): Promise<PeopleChanges | undefined> {
    return this.#source.read(async (tx) => {
      const lines = await linesSince(tx, revision)
      if (!lines) return undefined

      const changed: RegisterEntry[] = []
      const removed: string[] = []
      // An id may stand in many lines but is looked up once, and whether it is there now decides:
      // someone removed and added again is changed. Someone added and removed since is told as
      // removed, though the reader never had them.
      for (const id of new Set(lines.flatMap((line) => [...line.changed, ...line.removed]))) {
        const entry = await tx.get('people', id)
        if (entry) changed.push(entry)
        else removed.push(id)
      }
      // Pairs are told as a whole list or not at all; without the field, the reader's own pairs
      // still hold.
      const pairsMoved = lines.some(({ distinct }) => distinct)
      return {
        revision: await revisionOf(tx),
        changed,
        removed,
        ...(pairsMoved && { distinct: await valuesOn(tx, 'peopleDistinct') }),
      }
    })
  }

  protected async apply(change: PeopleChange): Promise<PeopleApplied | Refused> {
    const applied = await this.#source.write(async (tx) => {
      // Only bringing in has to know who was removed, so other changes are spared the read and
      // pass an empty set.
      const removed =
        change.kind === 'bringIn' ? (await tx.range('peopleRemoved', {})).map(({ key }) => key) : []
      // The copy serves only while the store still has its revision. Once another tab has written,
      // the numbers differ and both shelves are read again; working from the old copy would miss
      // that tab's changes.
      const { people, distinct } =
        this.#left?.revision === (await revisionOf(tx))
          ? this.#left
          : { people: await valuesOn(tx, 'people'), distinct: await valuesOn(tx, 'peopleDistinct') }
      const answer = changePeople(people, change, this.#minting, new Set(removed), distinct)
      // A refusal returns before anything is put, and so leaves no log line.
      return isRefused(answer) ? answer : { ...answer, revision: await land(tx, answer, distinct) }
    })
    // Set only after the write has come through: a refused or failed one leaves the former copy,
    // which is still checked by its revision.
    if (!isRefused(applied)) this.#left = applied
    return applied
  }
}

async function valuesOn<Shelf extends 'people' | 'peopleDistinct'>(tx: KeptTransaction, shelf: Shelf) {
  return (await tx.range(shelf, {})).map(({ value }) => value)
}

async function land(
  tx: KeptTransaction,
  { people, changed, removed, tombstones, distinct, distinctChanged }: PeopleChanged,
  distinctBefore: readonly DistinctPair[],
): Promise<string> {
  // Of the whole register, only the entries whose ids are named as changed are put.
  const toWrite = new Set(changed)
  for (const entry of people) if (toWrite.has(entry.id)) tx.put('people', entry.id, entry)
  for (const id of removed) tx.delete('people', id)
  for (const id of tombstones) tx.put('peopleRemoved', id, true)
  if (distinctChanged) {
    // A list of hundreds of people answers one pair after the other.
    const [before, after] = [new Set(distinctBefore), new Set(distinct)]
    // Pairs are compared as objects, so one that is carried over as the same object costs no
    // write. Deleting comes before putting: a pair replaced by a new object has the same key, and
    // the other order would delete the new row.
    for (const pair of before) if (!after.has(pair)) tx.delete('peopleDistinct', pairKey(pair.a, pair.b))
    for (const pair of after) if (!before.has(pair)) tx.put('peopleDistinct', pairKey(pair.a, pair.b), pair)
  }

  // A change that alters nothing takes no number, so readers keep their revision and hear of
  // nothing.
  if (distinctChanged || [changed, removed, tombstones].some((ids) => ids.length > 0)) {
    const seq = (await sequenceOf(tx)) + 1
    tx.put('meta', META_KEY, { seq })
    tx.put('peopleLog', sequenceKey(seq), {
      changed,
      removed: [...new Set([...removed, ...tombstones])],
      ...(distinctChanged && { distinct: true }),
    })
    if (seq > LINES_KEPT) tx.deleteRange('peopleLog', { below: sequenceKey(seq - LINES_KEPT + 1) })
  }
  return revisionOf(tx)
}

/**
 * A store without a change yet counts as 0, so its first log line is number 1.
 */
async function sequenceOf(tx: KeptTransaction): Promise<number> {
  return ((await tx.get('meta', META_KEY)) as { readonly seq: number } | undefined)?.seq ?? 0
}

/**
 * With nonce n and seven changes this is 'n.p7'. The p sets it apart from a revision of the index,
 * which would be 'n.7'.
 */
async function revisionOf(tx: KeptTransaction): Promise<string> {
  return `${(await metaOf(tx)).nonce}.p${await sequenceOf(tx)}`
}

/** What was written since a revision; nothing where it is not of this store, or older than the log. */
async function linesSince(tx: KeptTransaction, revision: string) {
  // Text of another form gives no match, and its missing nonce already fails the comparison below,
  // before the number that is NaN could matter.
  const match = /^(.+)\.p(\d+)$/.exec(revision)
  const since = Number(match?.[2])
  const seq = await sequenceOf(tx)
  if (match?.[1] !== (await metaOf(tx)).nonce || since > seq) return undefined
  return linesAfter(tx, 'peopleLog', since, seq)
}
