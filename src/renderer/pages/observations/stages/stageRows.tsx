import type { ListColumn, ListGroup, ListRow } from '#renderer/kit/list/listRows.ts'
import { isCauseMerged } from '#renderer/model/analysis/causes.ts'
import { causeLabel } from '#renderer/model/analysis/labels.ts'
import {
  isArchived,
  isBright,
  isMerged,
  isMoved,
  toneOf,
} from '#renderer/model/analysis/observationStates.ts'
import { solutionPhase, type SolutionPlan } from '#renderer/model/analysis/solutionResults.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { PersonNames } from '#renderer/model/people/personNames.ts'
import { ARCHIVED_LABEL, IMPACT_LABEL, TONE_WORD } from '#renderer/records/recordWords/observationWords.ts'
import { OUTCOME_LABEL, PHASE_LABEL } from '#renderer/records/recordWords/solutionWords.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { CommentBadge } from '../menus/CommentBadge.tsx'
import { explaining } from '../opening/recordLinks.ts'
import { recorderName } from '../readers/observation/recorderName.ts'
import type { AnalysisRead, AwayLabel, RecordWords } from '../readers/readerContext.ts'
import { recordCode } from '../readers/recordNames.ts'
import { type HeldRecord, keyOf } from '../readers/selectedRecord.ts'
import type { StageGroup } from './stageGroups.ts'

interface RowsGiven {
  readonly reader: AnalysisRead & RecordWords
  readonly plans: readonly SolutionPlan[]
  readonly names: PersonNames
}

const GROUP_LABEL: Readonly<Record<string, string>> = {
  waiting: 'observation.groupWaiting',
  explained: 'observation.groupHasWhy',
  noted: 'observation.groupNoted',
  merged: 'observation.groupMerged',
  archived: 'observation.groupArchived',
  openEnds: 'observation.groupOpenEnds',
  causes: 'observation.groupCauses',
  roots: 'observation.groupRoots',
  noSolution: 'solution.groupNoSolution',
  solutions: 'solution.solutions',
  dropped: 'solution.groupDropped',
  experiments: 'solution.experiments',
  seenAgain: 'solution.groupSeenAgain',
  quiet: 'solution.groupQuiet',
  building: 'solution.groupBuilding',
}

/** The groups of a stage as the list draws them. */
export function stageRows(groups: readonly StageGroup[], given: RowsGiven): ListGroup[] {
  const { t, nameOfScope } = given.reader
  return groups.map((group) => ({
    id: group.id,
    label:
      group.scope === undefined
        ? t(GROUP_LABEL[group.id]!)
        : t('observation.fromBelow', { scope: nameOfScope(group.scope) }),
    rows: group.records.map((held) => rowOf(held, group, given)),
  }))
}

function rowOf(held: HeldRecord, group: StageGroup, given: RowsGiven): ListRow {
  const key = keyOf(held)
  const row: ListRow = {
    id: key,
    code: recordCode(held),
    text: held.record.title,
    note: noteOf(held, group, given),
    attributes: { 'data-testid': `${held.kind}-row-${key}` },
  }
  return held.kind === 'observation'
    ? { ...row, ...seenParts(held.record, held.scope, row.note, given) }
    : row
}

function noteOf(held: HeldRecord, { id: group, built }: StageGroup, given: RowsGiven): string | undefined {
  const { reader, plans } = given
  const { t, language } = reader
  switch (held.kind) {
    case 'observation': {
      const { record, scope } = held
      if (isMerged(record) || isMoved(record)) return mergedWord(reader.observationAway(record, scope), t)
      if (isArchived(record)) return t(ARCHIVED_LABEL)
      const reason = group === 'noted' && record.history.findLast(({ kind }) => kind === 'noted')?.note
      return reason || (isBright(record) ? t('observation.toneBright') : undefined)
    }
    case 'cause': {
      const { record, scope } = held
      return isCauseMerged(record) ? mergedWord(reader.causeAway(record, scope), t) : undefined
    }
    case 'solution': {
      const since = built?.get(held.record.id)
      if (since !== undefined) return t('solution.builtOn', { date: formatDay(since, language) })
      // The plans of a scope below are not read.
      return t(PHASE_LABEL[solutionPhase(held.record, held.scope === undefined ? plans : [])])
    }
    case 'experiment':
      return t(OUTCOME_LABEL[held.record.outcome])
  }
}

/** Says of a record that lives on elsewhere where that is. Each scope numbers its own records. */
function mergedWord(away: AwayLabel | undefined, t: Translate): string {
  if (!away) return t('observation.groupMerged')
  const { label, scope, moved } = away
  if (moved) return t('observation.movedTo', { name: label, scope: scope ?? '' })
  return t('observation.mergedInto', { name: scope === undefined ? label : `${label} (${scope})` })
}

const RAIL = { bright: 'good', neutral: 'neutral', problem: 'bad' } as const

/** What a list tells of an observation beside its name. */
function seenParts(
  observation: Observation,
  scope: string | undefined,
  note: ListRow['note'],
  { reader, names }: RowsGiven,
): Partial<ListRow> {
  const { t, language } = reader
  const { recordedBy } = observation
  const tone = toneOf(observation)
  const causes = explaining(reader, observation.id, scope).map(({ cause }) => causeLabel(cause))
  return {
    // The note says it already.
    rail: { tone: RAIL[tone], label: note === t('observation.toneBright') ? undefined : t(TONE_WORD[tone]) },
    ...(scope === undefined && {
      end: <CommentBadge about={{ kind: 'observation', id: observation.id }} />,
    }),
    cells: {
      date: formatDay(observation.date, language),
      where: observation.where ?? '',
      impact: t(IMPACT_LABEL[observation.impact]),
      seen: t('observation.seenTimes', { count: observation.seen }),
      recordedBy: (recordedBy && recorderName(recordedBy, names)) ?? '—',
      causes: causes.length > 0 ? causes.join(', ') : t('observation.notAnalysed'),
    },
  }
}

/** The further columns of what was seen, in the order in which they stand. */
export function observationColumns(t: Translate): ListColumn[] {
  const narrow = 'minmax(84px, 120px)'
  const wide = 'minmax(120px, 1fr)'
  return [
    { id: 'date', label: t('observation.colDate'), width: narrow },
    { id: 'where', label: t('observation.colWhere'), width: wide },
    { id: 'impact', label: t('observation.colImpact'), width: narrow },
    { id: 'seen', label: t('observation.colSeen'), width: narrow },
    { id: 'recordedBy', label: t('observation.colRecordedBy'), width: narrow },
    { id: 'causes', label: t('observation.colCauses'), width: wide },
  ]
}
