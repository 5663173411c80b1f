/*
 * Decides for each kind of record which steps stay in the bar and which answer the question that
 * comes next. The bar comes from the reader of that kind; for causes and observations `pick` then
 * takes out the steps that belong to the question, `asNext` reshapes them and `asStep` joins them
 * with its words. Experiments bring their moves apart from their other actions, and solutions keep
 * their whole bar while `solutionNext` finds the question separately.
 */
import type { NextAction, NextStepProps } from '#renderer/kit/recordPage/NextStep.tsx'
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import { isConcluded } from '#renderer/model/analysis/experiments.ts'
import { isBright, isNoted } from '#renderer/model/analysis/observationStates.ts'
import { addressing } from '#renderer/model/analysis/rootRefusal.ts'

import { nodeKey } from '../analysis/recordKeys.ts'
import type { RecordAction } from '../lifecycle/recordAction.tsx'
import { explaining } from '../opening/recordLinks.ts'
import { causeBar, causeRights } from '../readers/cause/causeBar.ts'
import { experimentBar } from '../readers/experiment/experimentBar.ts'
import { observationBar, observationRights } from '../readers/observation/observationBar.ts'
import type { LinkRequest, ReaderContext } from '../readers/readerContext.ts'
import type { HeldOf, HeldRecord } from '../readers/selectedRecord.ts'
import { solutionBar } from '../readers/solution/solutionBar.ts'
import { seenAgain, solutionStanding } from '../readers/solution/solutionStanding.ts'
import { solutionGateNext } from '../readers/solution/solutionSteps.ts'

/** What every frame around a record offers: its steps, of which some answer the question that comes next. */
export interface RecordView {
  readonly bar: readonly RecordAction[]
  readonly next?: NextStepProps | undefined
}

export function recordViewOf(held: HeldRecord, reader: ReaderContext): RecordView {
  switch (held.kind) {
    case 'cause':
      return causeView(held, reader)
    case 'experiment':
      return experimentView(held, reader)
    case 'observation':
      return observationView(held, reader)
    case 'solution':
      return { bar: solutionBar(held, reader), next: solutionNext(held, reader) }
  }
}

/** Takes the steps with these keys out of a bar, in the order of the keys. */
function pick(bar: readonly RecordAction[], ...keys: readonly string[]) {
  // The picked steps follow the order of the keys, the rest keep the order of the bar. A key that
  // the bar lacks simply adds nothing.
  return {
    picked: keys.flatMap((key) => bar.filter((action) => action.key === key)),
    rest: bar.filter(({ key }) => !keys.includes(key)),
  }
}

const asNext = (action: RecordAction, primary = action.primary): NextAction => ({
  label: action.label,
  primary,
  refused: action.refused,
  onPress: action.onClick,
  dataGuide: action.guide,
  testId: action.testId,
})

/** Begins with the causes that are there already. */
function linkExisting(label: string, request: LinkRequest, { t, openLink }: ReaderContext): NextAction[] {
  // A reader without `openLink` offers no linking. The empty list lets callers spread the result
  // without asking first.
  if (!openLink) return []
  const testId = request.mode === 'cause' ? 'observation-link-existing' : 'cause-link-existing'
  return [{ label: t(label), onPress: () => openLink({ ...request, existing: true }), testId }]
}

/**
 * Either a question or an action is enough for a step. With neither the result is `undefined`, so
 * that no frame draws an empty one.
 */
const asStep = (question: string | undefined, actions: readonly NextAction[]): NextStepProps | undefined =>
  question === undefined && actions.length === 0 ? undefined : { question, actions }

function observationView(held: HeldOf<'observation'>, reader: ReaderContext): RecordView {
  const { record, scope } = held
  const { id } = record
  const bar = observationBar(held, reader)
  // Without this right the bar stays whole and nothing is asked.
  if (!observationRights(held, reader).stands) return { bar }

  // An observation waits until a cause explains it or it is noted. Afterwards the `cause` step
  // still stands in `next`, but without a question, without the offer to link, and no longer as
  // the primary one.
  const isWaiting = explaining(reader, id, scope).length === 0 && !isNoted(record)
  const { picked, rest } = pick(bar, 'cause')
  const question = isBright(record) ? 'observation.askWhyBright' : 'observation.askWhy'
  const more =
    isWaiting && picked.length > 0
      ? linkExisting(
          'observation.linkExisting',
          { mode: 'cause', id, ...(scope !== undefined && { scope }) },
          reader,
        )
      : []
  const actions = [...picked.map((action) => asNext(action, isWaiting)), ...more]
  return { bar: rest, next: asStep(isWaiting ? reader.t(question) : undefined, actions) }
}

function causeView(held: HeldOf<'cause'>, reader: ReaderContext): RecordView {
  const { record, scope } = held
  const { id } = record
  const { t, work } = reader
  const bar = causeBar(held, reader)
  if (!causeRights(held, reader).stands) return { bar }

  if (isRootCause(record)) {
    // The solutions of a scope below are not looked up here. Such a root counts as having one, so
    // the question is not asked, though a `solution` step in its bar is still offered.
    const hasSolution = scope !== undefined || addressing(work.solutions, id).length > 0
    const { picked, rest } = pick(bar, 'solution')
    const actions = picked.map((action) => asNext(action, !hasSolution))
    return { bar: rest, next: asStep(hasSolution ? undefined : t('observation.whatTakesAway'), actions) }
  }
  // The order of these keys matters: the first step found leads, the offer to link an existing
  // cause follows it, and the others come last.
  const { picked, rest } = pick(bar, 'deeper', 'root-toggle')
  const [deeper, ...others] = picked.map((action) => asNext(action, action.key === 'deeper'))
  // Reached only when the bar had neither step, so `rest` is then the whole bar.
  if (!deeper) return { bar: rest }
  const request = { mode: 'deeper', id, ...(scope !== undefined && { scope }) } as const
  const actions = [deeper, ...linkExisting('observation.linkExistingOne', request, reader), ...others]
  return { bar: rest, next: asStep(t('observation.andWhy'), actions) }
}

/**
 * Asks one question at a time, the first that applies: why the problem came back, then who builds
 * the solution, then what `solutionGateNext` answers. A solution of a scope below is asked
 * nothing.
 */
function solutionNext(
  { record, scope }: HeldOf<'solution'>,
  reader: ReaderContext,
): NextStepProps | undefined {
  if (scope !== undefined) return undefined
  const { t, nameOf, openKey } = reader
  const [again] = seenAgain(record, reader)
  if (again) {
    // Keeps what stands before the first space, so a name like `OB-0041 Two meters` puts only
    // `OB-0041` on the button.
    const [name = ''] = nameOf(again.id, again.scope).split(' ')
    const onPress = () => openKey(nodeKey(again.id, again.scope))
    return {
      question: t('solution.whyItCameBack'),
      actions: [{ label: t('solution.openRecord', { name }), primary: true, onPress }],
    }
  }
  const { onStartPlan } = solutionStanding(record, reader)
  if (onStartPlan) {
    const onPress = () => onStartPlan(record.id)
    return {
      question: t('solution.whoBuildsIt'),
      actions: [{ label: t('solution.startPlan'), primary: true, onPress }],
    }
  }
  return solutionGateNext(record, reader)
}

function experimentView(held: HeldOf<'experiment'>, reader: ReaderContext): RecordView {
  const { moves, actions } = experimentBar(held, reader)
  const { outcome } = held.record
  // A concluded experiment has no next question. Its moves go into the bar instead, marked as
  // occasional.
  if (isConcluded(outcome)) {
    return { bar: [...actions, ...moves.map((move) => ({ ...move, occasional: true }))] }
  }
  // The move to `planned` leads back, so it goes to the bar. The others answer the question, and
  // only the first of them is primary.
  const { picked: back, rest: onward } = pick(moves, 'planned')
  if (onward.length === 0) return { bar: actions }
  const question = outcome === 'planned' ? 'solution.nextStart' : 'solution.nextShow'
  return {
    bar: [...actions, ...back],
    next: asStep(
      reader.t(question),
      onward.map((move, at) => asNext(move, at === 0)),
    ),
  }
}
