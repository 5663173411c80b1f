import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { ConwayLine } from '#renderer/model/organisation/conwayLines.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import type { ConwayParts } from '../conwayParts.ts'
import { modeWords } from '../interactionWords.ts'
import { linesOfPair, pairsUnder } from '../onMap.ts'
import { isPair } from '../pairId.ts'
import { askingIn, type Standing, standingWithNoCell } from '../pairStanding.ts'

export type PairFacts = ReturnType<typeof readPair>

/** All there is to say of two units, whether or not the map has a cell for them. */
export function readPair(
  { map, pairs, shown }: Pick<ConwayParts, 'map' | 'pairs' | 'shown'>,
  a?: string,
  b?: string,
) {
  const pair = pairs.find((each) => isPair(each, a, b))
  const lines = pair?.lines ?? linesOfPair(map, a, b)
  const asking = askingIn(shown)
  const open = pair?.open ?? lines.filter(({ flow }) => asking.has(flow.id))
  const said =
    pair?.interactions ??
    map.interactions.filter(({ sourceId, targetId }) => isPair({ a, b }, sourceId, targetId))
  const ends = lines.flatMap(({ flow }) => [flow.sourceId, flow.targetId])
  const openFlows = new Set(open.map(({ flow }) => flow.id))
  const saidIds = new Set(said.map(({ id }) => id))
  const isEnd = new Set(ends)
  return {
    lines,
    open,
    said,
    /** Absent while nothing runs between them and nothing is said. */
    standing: pair?.standing ?? standingWithNoCell(map, { lines, open, interactions: said }, shown),
    /** The applications at the ends of the lines. */
    ends,
    under: pairsUnder(map, lines, open).filter((owners) => !isPair(owners, a, b)),
    findings: shown.filter(
      (found) =>
        (found.kind === 'undeclared' && openFlows.has(found.flow.id)) ||
        (found.kind === 'unused' && saidIds.has(found.interaction.id)),
    ),
    withoutOwner:
      map.groups.find(({ unitId }) => unitId === undefined)?.applications.filter(({ id }) => isEnd.has(id)) ??
      [],
  }
}

interface Said {
  readonly said: readonly Relation[]
  readonly standing: Standing | undefined
  readonly lines: readonly ConwayLine[]
  readonly open: readonly ConwayLine[]
}

/** How two units stand, in a sentence. */
export function pairSentence({ said, standing, lines, open }: Said, t: Translate): string {
  const modes = modeWords(said, t)
  if (lines.length === 0 && (!standing || modes === '')) return t('conway.say.nothing')
  switch (standing) {
    case 'attention':
      return plural(t, { one: 'conway.say.attention.one', other: 'conway.say.attention.other' }, open.length)
    case 'unused':
      return t('conway.say.unused', { how: modes })
    case 'unowned':
      return plural(t, { one: 'conway.say.unowned.one', other: 'conway.say.unowned.other' }, lines.length)
    case 'accepted':
      return t('conway.say.accepted')
    case undefined:
      return plural(t, { one: 'conway.say.inside.one', other: 'conway.say.inside.other' }, lines.length)
    case 'agree':
      return plural(t, { one: 'conway.say.agree.one', other: 'conway.say.agree.other' }, lines.length, {
        how: modes || t('conway.anInteraction'),
      })
  }
}
