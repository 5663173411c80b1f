import { isKnown, pathBadge } from '#renderer/hosted/learning/paths/badges.ts'
import {
  hasDoStep,
  type LearningPath,
  requiredSteps,
  stepAt,
} from '#renderer/hosted/learning/paths/learningPath.ts'
import { PATH_POINTS, pathById, PATHS } from '#renderer/hosted/learning/paths/pathList.ts'
import type {
  EarnedBadge,
  LessonMove,
  ProgressAnswer,
  ProgressFigures,
  Subject,
} from '#shared/protocol/progressAnswer.ts'

import { type Done, isDeed } from './deeds.ts'
import type { SubjectsOn } from './subjects.ts'

/** What is kept of somebody's learning. */
export interface Learner {
  readonly walks: Readonly<Record<string, Walk>>
  readonly badges: readonly EarnedBadge[]
  readonly scoringHidden: boolean
  /** The first path is offered until it was begun, or put off. */
  readonly isOffered: boolean
}

interface Walk {
  readonly state: 'closed' | 'open' | 'paused'
  readonly done: readonly number[]
  readonly skipped: readonly number[]
  readonly finished?: number
  readonly replay?: true
  /** What the person has made on it, by the name of the step. */
  readonly made: Readonly<Record<string, Pick<Subject, 'id' | 'scope'>>>
}

export const NEW_LEARNER: Learner = { walks: {}, badges: [], scoringHidden: false, isOffered: true }

const NEW_WALK: Walk = { state: 'open', done: [], skipped: [], made: {} }

const LEVEL_POINTS = 30

/** Nothing for a move that cannot be made now. */
export function moved(
  learner: Learner,
  { move, path: id, step }: LessonMove,
  at: number,
): Learner | undefined {
  const path = pathById(PATHS, id)
  const walk = learner.walks[id]
  if (!path) return undefined
  switch (move) {
    case 'later':
      return { ...learner, isOffered: false }
    case 'start':
      return walking(learner, id, { ...(walk ?? NEW_WALK), state: 'open' })
    case 'restart':
      return walking(learner, id, {
        ...NEW_WALK,
        ...(walk?.finished !== undefined && { finished: walk.finished, replay: true }),
      })
    case 'pause':
    case 'leave':
      return walk && walking(learner, id, { ...walk, state: move === 'pause' ? 'paused' : 'closed' })
    case 'done':
    case 'skip':
      if (!walk || step === undefined || !path.steps[step] || walk.done.includes(step)) return undefined
      return stepped(learner, path, step, { at, isSkipped: move === 'skip' })
  }
}

/** One path is walked at a time. */
function walking(learner: Learner, id: string, walk: Walk): Learner {
  const others = Object.entries(learner.walks).map(([other, each]) => [
    other,
    each.state === 'open' && walk.state === 'open' ? { ...each, state: 'paused' } : each,
  ])
  return { ...learner, isOffered: false, walks: { ...Object.fromEntries(others), [id]: walk } }
}

interface Step {
  readonly at: number
  readonly isSkipped?: boolean
  readonly made?: Walk['made']
}

function stepped(
  learner: Learner,
  path: LearningPath,
  index: number,
  { at, isSkipped, made }: Step,
): Learner {
  const walk = learner.walks[path.id]!
  const done = [...walk.done, index]
  const skipped = isSkipped ? [...walk.skipped, index] : walk.skipped
  const isFinished = skipped.length === 0 && requiredSteps(path).every((each) => done.includes(each))
  const next: Walk = {
    ...walk,
    done,
    skipped,
    made: { ...walk.made, ...made },
    state: done.length === path.steps.length ? 'closed' : walk.state,
    ...(isFinished && { finished: walk.finished ?? at }),
  }
  const badges = isFinished ? [pathBadge(path.id)] : []
  return earning({ ...learner, walks: { ...learner.walks, [path.id]: next } }, badges, at)
}

function earning(learner: Learner, badges: readonly string[], at: number): Learner {
  const fresh = [...new Set(badges)].filter((badge) => learner.badges.every((each) => each.badge !== badge))
  return fresh.length === 0
    ? learner
    : { ...learner, badges: [...learner.badges, ...fresh.map((badge) => ({ badge, at }))] }
}

interface Judging {
  readonly at: number
  /** It has put a finding right that earns points. */
  readonly hasSettled: boolean
  kindOf(element: string): string | undefined
}

/** What somebody has done in a scope may be what the step that they stand on asks, and a first time. */
export function judged(
  learner: Learner,
  done: readonly Done[],
  scope: string,
  { at, hasSettled, kindOf }: Judging,
): Learner {
  const firsts = done.flatMap(({ made = '' }) => {
    const badge = `first${made.charAt(0).toUpperCase()}${made.slice(1)}`
    return isKnown(badge) ? [badge] : []
  })
  const stands = standsOn(learner)
  const step = stands?.step
  const deed =
    step?.kind === 'do' &&
    done.find((each) => ('credited' in step.does ? hasSettled : isDeed(each, step.does, kindOf)))
  const learned = earning(learner, firsts, at)
  if (!stands || !deed) return learned
  const made = step.names === undefined ? {} : { [step.names]: { scope, id: deed.id } }
  return stepped(learned, stands.path, stands.index, { at, made })
}

/** Whether what somebody has made on a path comes or goes with it. */
export const movesMade = ({ walks }: Learner, done: readonly Done[]): boolean => {
  const made = Object.values(walks).flatMap((walk) => Object.values(walk.made).map(({ id }) => id))
  return done.some(({ type, id }) => !type.endsWith('.update') && made.includes(id))
}

/** The step that they are led through now. */
function standsOn({ walks }: Learner) {
  const [id = '', walk] = Object.entries(walks).find(([, { state }]) => state === 'open') ?? []
  const path = pathById(PATHS, id)
  const index = path && stepAt(path, walk!.done)
  return path && index !== undefined ? { path, index, step: path.steps[index]! } : undefined
}

/** Whether they wait for a finding to be put right. */
export function awaitsFix(learner: Learner): boolean {
  const { step } = standsOn(learner) ?? {}
  return step?.kind === 'do' && 'credited' in step.does
}

const WEEK_MS = 7 * 86_400_000
const WEEKS_TOLD = 8

/** Where their points came from, and when. */
export function figuresFor({ walks, badges }: Learner, now: number): ProgressFigures {
  const finished = Object.values(walks).flatMap((walk) => walk.finished ?? [])
  const none = { count: 0, points: 0 }
  const weeks = Array.from({ length: WEEKS_TOLD }, (_, index) => {
    const from = now - (WEEKS_TOLD - index) * WEEK_MS
    const isIn = (at: number) => at > from && at <= from + WEEK_MS
    const points = finished.filter(isIn).length * PATH_POINTS + badges.filter(({ at }) => isIn(at)).length
    return { from, points }
  })
  const paths = { count: finished.length, points: finished.length * PATH_POINTS }
  return { sources: { findings: none, loops: none, paths }, weeks }
}

/** As the person is told, with what the openings of each path name for them. */
export function answerFor(
  { walks, badges, scoringHidden, isOffered }: Learner,
  subjectsOn: SubjectsOn,
  mayWrite: boolean,
): Omit<ProgressAnswer, 'paths'> & { readonly paths: readonly object[] } {
  const finished = Object.values(walks).filter((walk) => walk.finished !== undefined).length
  const points = finished * PATH_POINTS + badges.length
  const level = Math.floor(points / LEVEL_POINTS) + 1
  // What somebody has made on one path, another goes on with.
  const allMade = Object.assign({}, ...Object.values(walks).map(({ made }) => made)) as Walk['made']
  return {
    counted: true,
    points,
    level: { number: level, next: level * LEVEL_POINTS },
    badges,
    scoringHidden,
    ...(isOffered && { offer: 'wayfinding' }),
    paths: PATHS.map((path) => {
      const { made, ...walk } = walks[path.id] ?? { done: [], made: {} }
      const needs = !mayWrite && hasDoStep(path) && { needs: 'write' }
      return { path: path.id, ...walk, ...needs, subjects: subjectsOn(path, { ...allMade, ...made }) }
    }),
  }
}
