import { CHECK_WEIGHTS } from '#renderer/model/checks/checkCatalogue.ts'
import { CHECK_CATEGORY_LABEL } from '#renderer/model/checks/checkLabels.ts'
import { type CategoryOfChecks, type CheckRow } from '#renderer/model/findings/checksByCategory.ts'
import { isDateFinding } from '#renderer/model/findings/findingKeys.ts'
import { heldByTwo, standingOf, type WorkSection } from '#renderer/model/findings/workSections.ts'
import { KIND_LABEL_KEYS } from '#renderer/model/kinds/elementKinds.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { HomeChecks } from '#renderer/records/findings/useHomeChecks.ts'
import { weightCount } from '#renderer/records/recordWords/findingWords.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** How much there is to do, and whether most of it lies in two checks. */
export function workSentence({ counts, categories }: HomeChecks, t: Translate): string {
  const parts = CHECK_WEIGHTS.filter((weight) => counts[weight] > 0).map((weight) => {
    const said = weightCount(weight, counts[weight], t)
    const held = weight === 'review' ? heldByTwo(reviewsIn(categories)) : undefined
    return held === undefined ? said : t('checks.heldByTwo', { said, held })
  })
  return parts.length === 0 ? t('checks.nothing') : `${parts.join('. ')}.`
}

const reviewsIn = (categories: readonly CategoryOfChecks[]) =>
  categories.flatMap(({ rows }) => rows.filter((row) => standingOf(row) === 'review'))

export function sectionLabel(
  { kind, category, scope = ROOT_SCOPE }: WorkSection,
  nameOfScope: (path: string) => string,
  t: Translate,
): string {
  if (kind === 'all') return ''
  if (kind === 'scope') return nameOfScope(scope)
  return t(kind === 'category' ? CHECK_CATEGORY_LABEL[category ?? 'landscape'] : SECTION_LABEL[kind])
}

const SECTION_LABEL = {
  fix: 'checks.section.fix',
  review: 'checks.section.review',
  note: 'checks.section.note',
  accepted: 'checks.section.accepted',
  nothing: 'checks.section.nothing',
  notCounted: 'checks.section.notCounted',
} as const

/** The text key for what the findings of a check are about. */
export function subjectWord({ shown, marked }: CheckRow, index: TreeIndex): string {
  const abouts = [...shown, ...marked.map(({ item }) => item)].map(({ about = '', finding }) =>
    // What is said of a line only opens on one of its ends.
    isDateFinding(finding) && finding.subject === 'relation' ? '' : about,
  )
  const kinds = new Set(abouts.map((id) => index.lookup(id)?.kind))
  const [kind] = kinds
  if (kind === undefined || kinds.size > 1) return 'checks.colSubject'
  const units = new Set(index.units().map(({ unit }) => unit.id))
  return kind === 'actor' && abouts.every((id) => units.has(id)) ? 'checks.colUnit' : KIND_LABEL_KEYS[kind]
}
