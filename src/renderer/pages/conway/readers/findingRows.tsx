import type { ListGroup, ListRow } from '#renderer/kit/list/listRows.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { CONWAY_CHECK, findingKind } from '#renderer/model/checks/checkCatalogue.ts'
import { groupByCheck } from '#renderer/model/checks/groupByCheck.ts'
import { findingText } from '#renderer/model/findings/findingWords.ts'
import type { ConwayFinding } from '#renderer/model/organisation/conwayMap.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { ConwayParts } from '../conwayParts.ts'
import { pairId, readPairId } from '../pairId.ts'

const GROUP_LABEL = {
  undeclared: 'conway.group.undeclared',
  unused: 'conway.group.unused',
  unowned: 'conway.group.unowned',
  ownerNamed: 'conway.group.ownerNamed',
  overLimit: 'conway.group.overLimit',
} as const satisfies { readonly [kind in ConwayFinding['kind']]: string }

const PAIR_ROW = 'pair:'
const ELEMENT_ROW = 'element:'

type Asked = Pick<ConwayParts, 'here' | 'nameOf' | 'pairs'>

/** The findings as rows to press, by their check: what asks to be looked at, or what is only noted. */
export function findingRows(
  shown: readonly ConwayFinding[],
  asked: Asked,
  which: 'notes' | 'toLookAt',
  t: Translate,
): readonly ListGroup[] {
  return groupByCheck(shown, ({ kind }) => CONWAY_CHECK[kind])
    .filter(({ entry }) => (entry.weight === 'note') === (which === 'notes'))
    .map(({ key, findings }) => {
      const { kind } = findings[0]!
      const rows =
        kind === 'undeclared' ? openPairRows(asked, t) : findings.map((finding) => rowOf(finding, asked, t))
      const attributes = { 'data-finding': findingKind(key) }
      // Two units may say several things of how they work together.
      const each = new Map(rows.map((row) => [row.id, { ...row, attributes }]))
      return { id: key, label: t(GROUP_LABEL[kind]), rows: [...each.values()] }
    })
}

/** Interfaces that nobody speaks for are settled pair by pair. */
function openPairRows({ pairs, nameOf }: Asked, t: Translate): readonly ListRow[] {
  return pairs
    .filter(({ standing }) => standing === 'attention')
    .map(({ a, b, open }) => ({
      id: PAIR_ROW + pairId(a, b),
      text: t('conway.pairName', { a: nameOf(a), b: nameOf(b) }),
      mark: <Mark kind="review" />,
      note: open.length,
    }))
}

function rowOf(finding: ConwayFinding, { here, nameOf }: Asked, t: Translate): ListRow {
  switch (finding.kind) {
    case 'undeclared':
    case 'unused': {
      const { sourceId: a, targetId: b } = finding.kind === 'unused' ? finding.interaction : finding.flow
      const text = t('conway.pairName', { a: nameOf(a), b: nameOf(b) })
      return { id: PAIR_ROW + pairId(a, b), text, mark: <Mark kind="none" /> }
    }
    case 'overLimit':
      return {
        id: ELEMENT_ROW + finding.unitId,
        text: findingText(finding, here, t),
        mark: <Mark kind="review" />,
      }
    case 'unowned':
    case 'ownerNamed': {
      const { applicationId: id, kind } = finding
      const note = kind === 'ownerNamed' && { note: t('conway.namedNote') }
      return { id: ELEMENT_ROW + id, text: here.name(id), mark: <Mark kind="unset" />, ...note }
    }
  }
}

/** Chooses what a row is about. */
export function openRow(
  row: string,
  { choose, choosePair }: Pick<ConwayParts, 'choose' | 'choosePair'>,
): void {
  if (row.startsWith(ELEMENT_ROW)) return choose(row.slice(ELEMENT_ROW.length))
  const { a, b } = readPairId(row.slice(PAIR_ROW.length)) ?? {}
  choosePair(a, b)
}
