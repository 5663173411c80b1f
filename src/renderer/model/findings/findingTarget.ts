import { given } from '#shared/given.ts'
import type { Place } from '#shared/places/place.ts'

import { type CheckKey, DATE_CHECK } from '../checks/checkCatalogue.ts'
import { CHECK_FIELD } from '../checks/checkLabels.ts'
import type { Finding } from '../checks/finding.ts'
import { recordsById } from '../kinds/remembered.ts'
import { ROOT_SCOPE } from '../kinds/scopePaths.ts'
import type { DateFinding } from '../plans/dateFindings.ts'
import type { IndexedModel } from '../repositories/indexedModel.ts'
import { scopesHolding } from '../treeIndex/indexEntry.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'

/** A page of a scope, and there the relation to show on the page of an element. */
export type FindingPage = Omit<Place, 'scope'> & { readonly line?: string }
export type FindingPlace = FindingPage & Pick<Place, 'scope'>

/** Where a finding of a scope's dates is put right. */
export function findingTarget(
  { kind, subject, id }: DateFinding,
  { elements, relations }: Pick<IndexedModel, 'elements' | 'relations'>,
): FindingPage | undefined {
  if (subject === 'transition') return { page: 'plan', id }
  if (subject === 'element') return elementPage(DATE_CHECK[kind], id)

  const relation = recordsById(relations).get(id)
  if (!relation) return undefined
  const { sourceId, targetId } = relation
  // The page shows what the scope holds, and one end may be known in another scope only.
  const end = recordsById(elements).has(sourceId) ? sourceId : targetId
  return { ...elementPage(DATE_CHECK[kind], end), line: id }
}

export function elementPage(check: CheckKey, id: string): FindingPage {
  return { page: 'element', id, ...given({ field: CHECK_FIELD[check] }) }
}

/** Where a finding of the scopes or of the organisation is put right, for somebody who looks at the home of a scope. */
export function findingPlace(
  finding: Finding,
  index: Pick<TreeIndex, 'lookup' | 'rowsOf'>,
  home: string,
): FindingPlace {
  const { key, scope, id, person, view, fields = [] } = finding
  if (person !== undefined) return { scope: home, page: 'people', select: person }
  if (view !== undefined) return { scope, page: 'drawing', id: view }
  switch (key) {
    case 'check.accountability':
    case 'check.unitTypeNowhere':
      return { scope: ROOT_SCOPE, page: 'operating', id }
    case 'check.scopeTypeDisagrees':
    case 'check.scopeTypeUnserved':
    case 'check.scopeTypeGone':
      return { scope, page: 'home' }
    case 'check.principleUnused':
    case 'check.principleChafes':
      return { scope, page: 'principles', id }
    case 'check.relevantGone':
      return { scope: ROOT_SCOPE, page: 'topics', id: scope }
    case 'check.causeExplainsObservationBelow':
      return { scope, page: 'observations', tab: 'analysis', id }
    case 'check.danglingEnd': {
      const [gone = ''] = fields
      const row = index.rowsOf(gone).find((each) => each.scope === scope && each.relation.id === id)
      const held = row?.relation.sourceId === gone ? row.relation.targetId : row?.relation.sourceId
      return { scope, ...elementPage(key, held ?? id), line: id }
    }
    case 'check.citationGone':
    case 'check.observationAboutGone':
      return { scope, page: PAGE_OF_RECORD.get(fields[0] ?? '') ?? 'element', id }
    default: {
      const entry = index.lookup(id)
      const isHeld = !entry || scopesHolding(entry).includes(scope)
      return { scope: isHeld ? scope : (entry.master ?? scope), ...elementPage(key, id) }
    }
  }
}

/** A map, since kinds also come from files. */
const PAGE_OF_RECORD: ReadonlyMap<string, string> = new Map([
  ['decision', 'decisions'],
  ['observation', 'observations'],
  ['solution', 'observations'],
  ['transition', 'plan'],
])
