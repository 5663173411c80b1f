import { grouped } from '#renderer/model/lists/grouped.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

import { COUNTED, type CopyCounts } from './copyCounts.ts'
import type { CopyTally } from './copyScopes.ts'

export interface AdoptionOutcome {
  readonly title: string
  readonly lines: readonly string[]
  /** Another try may bring more. */
  readonly again: boolean
}

/** Whether the folder now holds all that the browser does. */
export function isWhole(tally: CopyTally): boolean {
  const { missed, differs, meanwhile, unlike, failures, stopped } = tally
  return !stopped && [missed, differs, meanwhile, unlike, failures].every((list) => list.length === 0)
}

/** Tells what came of a copy, and first of all what did not come along. */
export function adoptionOutcome(tally: CopyTally, name: string, t: Translate): AdoptionOutcome {
  const counts = countsSaid(tally.counts, t)
  const title = isWhole(tally) ? t('folder.adoptedTitle') : t('folder.adoptedPartlyTitle')
  const { already, scopes, failures, stopped } = tally
  const lines = [
    ...(counts === '' ? [t('folder.adoptNothing', { name })] : []),
    ...(counts === ''
      ? []
      : [t(isWhole(tally) ? 'folder.adoptDone' : 'folder.adoptPartly', { name, counts })]),
    ...(already > 0 && scopes > 0 ? [t('folder.adoptAlready', { count: already })] : []),
    ...leftBehind(tally, t),
    ...(tally.namesKept.length > 0
      ? [t('folder.adoptNamesKept', { paths: pathsSaid(tally.namesKept) })]
      : []),
    t('folder.adoptBrowserKept'),
    ...(tally.historyStays ? [t('folder.adoptHistoryStays')] : []),
  ]
  return { title, lines, again: stopped !== undefined || failures.some(({ what }) => what !== 'read') }
}

function leftBehind(tally: CopyTally, t: Translate): string[] {
  const { missed, differs, meanwhile, unlike, failures, stopped } = tally
  const failed = failures.filter(({ what }) => what === 'scope')
  const notWritten = new Set(failed.map(({ address }) => address))
  const notRead = missed.filter((address) => !notWritten.has(address))
  const byReason = grouped(failed, ({ cause }) => [reasonIn(cause, t)])
  return [
    ...Array.from(byReason, ([reason, alike]) => {
      const paths = pathsSaid(alike.map(({ address = '' }) => address))
      return t('folder.adoptNotWritten', { count: alike.length, paths, reason })
    }),
    ...(notRead.length > 0
      ? [t('folder.adoptNotRead', { count: notRead.length, paths: pathsSaid(notRead) })]
      : []),
    ...(differs.length > 0
      ? [t('folder.adoptDiffers', { count: differs.length, paths: pathsSaid(differs) })]
      : []),
    ...(meanwhile.length > 0 ? [t('folder.adoptMeanwhile', { paths: pathsSaid(meanwhile) })] : []),
    ...unlike.map(({ address, lists }) =>
      t('folder.adoptUnlike', { paths: pathsSaid([address]), lists: lists.join(', ') }),
    ),
    ...failures.flatMap(({ what, cause }) => {
      const reason = reasonIn(cause, t)
      if (what === 'people') return [t('folder.adoptPeopleFailed', { reason })]
      return what === 'settings' ? [t('folder.adoptSettingsFailed', { reason })] : []
    }),
    ...(stopped ? [t('folder.adoptStopped', { left: stopped.left })] : []),
  ]
}

const COUNT_WORDS = {
  scopes: 'folder.countScopes',
  boards: 'folder.countBoards',
  sheets: 'folder.countSheets',
  views: 'folder.countViews',
  drawings: 'folder.countDrawings',
  elements: 'folder.countElements',
  connections: 'folder.countConnections',
  decisions: 'folder.countDecisions',
  plans: 'folder.countPlans',
  observations: 'folder.countObservations',
  causes: 'folder.countCauses',
  solutions: 'folder.countSolutions',
  experiments: 'folder.countExperiments',
  principles: 'folder.countPrinciples',
  evaluations: 'folder.countEvaluations',
  comments: 'folder.countComments',
  assignments: 'folder.countAssignments',
  operating: 'folder.countOperating',
  pictures: 'folder.countPictures',
  other: 'folder.countOther',
  people: 'folder.countPeople',
} as const satisfies Record<(typeof COUNTED)[number], string>

const countsSaid = (counts: CopyCounts, t: Translate) =>
  COUNTED.flatMap((what) => {
    const count = counts[what]
    return count === undefined ? [] : [t(COUNT_WORDS[what], { count })]
  }).join(', ')

export const pathsSaid = (addresses: readonly string[]): string =>
  addresses.map((address) => address || '/').join(', ')
