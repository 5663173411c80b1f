import type { Finding } from '../checks/finding.ts'
import type { RelationType } from '../kinds/relation.ts'
import { grouped } from '../lists/grouped.ts'
import type { IndexEntry } from '../treeIndex/indexEntry.ts'
import { holdsOn } from '../treeIndex/indexOnDay.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'

export interface Named {
  readonly id: string
  readonly name: string
}

/** What every register says of a record. */
export interface RegisterRecord extends Named, Pick<IndexEntry, 'drawnIn' | 'master' | 'outside'> {
  /** The name of the unit or party that it belongs to. */
  readonly party?: string
  /** The first finding of each check. */
  readonly findings: readonly Finding[]
}

/** What the registers read of the index on a day, with the findings at hand by record. */
export function registerReading(index: TreeIndex, findings: readonly Finding[], day: string) {
  const byRecord = grouped(findings, ({ id }) => [id])
  const named = (id: string): Named => ({ id, name: index.lookup(id)?.name ?? id })
  const holds = holdsOn(index, day)
  const rowsTo = (id: string, type: RelationType) => index.rowsTo(id, [type]).filter(holds)
  return {
    named,
    rowsTo,
    /** The other ends of its relations of a type, each once. */
    sourcesTo: (id: string, type: RelationType) =>
      distinct(rowsTo(id, type).map(({ relation }) => relation.sourceId)).map(named),
    targetsFrom: (id: string, type: RelationType) =>
      distinct(
        index
          .rowsOf(id)
          .filter(({ relation }) => relation.sourceId === id && relation.type === type)
          .filter(holds)
          .map(({ relation }) => relation.targetId),
      ).map(named),
    record({ id, name, master, outside, partyId, drawnIn }: IndexEntry): RegisterRecord {
      const party = partyId === undefined ? undefined : index.lookup(partyId)?.name
      return {
        id,
        name,
        ...(master !== undefined && { master }),
        ...(outside && { outside }),
        ...(party !== undefined && { party }),
        drawnIn,
        findings: firstOfEachCheck(byRecord.get(id) ?? []),
      }
    },
  }
}

export const distinct = <Value>(values: readonly Value[]): readonly Value[] => [...new Set(values)]

function firstOfEachCheck(findings: readonly Finding[]): readonly Finding[] {
  return Array.from(
    grouped(findings, ({ key }) => [key]),
    ([, [first]]) => first,
  )
}
