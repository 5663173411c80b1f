import type { Finding } from '../checks/finding.ts'
import { type ApplicationOwner, applicationOwner } from '../elements/applicationOwner.ts'
import type { IndexEntry } from '../treeIndex/indexEntry.ts'
import { entryPhase } from '../treeIndex/indexOnDay.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'
import { distinct, type RegisterRecord, registerReading } from './registerRecords.ts'

/** An application in the register of the whole organisation. */
export interface RegisterRow
  extends
    RegisterRecord,
    Pick<IndexEntry, 'category' | 'lifecycle' | 'lifecycleDates' | 'technology' | 'vendor'> {
  readonly owner: ApplicationOwner
  /** The name of the unit that owns it. */
  readonly ownerUnit?: string
  /** Names, as are those that it uses: a row is read, not followed. */
  readonly hostedOn: readonly string[]
  readonly uses: readonly string[]
}

/** The applications as they stand on a day. */
export function registerRows(
  index: TreeIndex,
  findings: readonly Finding[],
  day: string,
): readonly RegisterRow[] {
  const { record, targetsFrom } = registerReading(index, findings, day)
  return index.register().map((entry) => {
    const { id, category, vendor, technology, lifecycleDates } = entry
    const lifecycle = entryPhase(entry, day)
    const owner = applicationOwner(entry)
    const ownerUnit = owner.kind === 'unit' ? index.lookup(owner.unitId)?.name : undefined
    const namesOf = (type: 'hostedOn' | 'uses') => distinct(targetsFrom(id, type).map(({ name }) => name))
    return {
      ...record(entry),
      owner,
      ...(ownerUnit !== undefined && { ownerUnit }),
      ...(category && { category }),
      ...(vendor && { vendor }),
      ...(technology && { technology }),
      ...(lifecycle !== 'live' && { lifecycle }),
      ...(lifecycleDates && { lifecycleDates }),
      hostedOn: namesOf('hostedOn'),
      uses: namesOf('uses'),
    }
  })
}
