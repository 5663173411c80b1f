import { type JsonRecord, recordOf } from '../files/jsonRecord.ts'
import { given } from '../given.ts'
import { countIn, listIn, textIn, timeIn } from './readFields.ts'

/** How far somebody has come in learning, as a server says it to them alone. Times are in milliseconds. */
export interface ProgressAnswer {
  /** Whether the server counts what this person does. */
  readonly counted: boolean
  readonly points: number
  /** With the points at which the next one begins; the highest has none. */
  readonly level: { readonly number: number; readonly next?: number }
  readonly badges: readonly EarnedBadge[]
  readonly paths: readonly PathRecord[]
  readonly challenges?: readonly Challenge[]
  readonly scoringHidden?: boolean
  /** The path that somebody new is offered. */
  readonly offer?: string
}

export interface EarnedBadge {
  readonly badge: string
  readonly at: number
}

/** Where somebody stands on one path. Steps are told by their index. */
export interface PathRecord {
  readonly path: string
  /** `open` while it is walked; absent before. */
  readonly state?: string
  /** Those skipped among them. */
  readonly done: readonly number[]
  readonly skipped?: readonly number[]
  /** When it was finished for the first time. */
  readonly finished?: number
  readonly replay?: boolean
  /** `write` where this person lacks the right to walk it. */
  readonly needs?: string
  /** What the openings of its steps name for this person. */
  readonly subjects?: ReadonlyMap<string, Subject>
}

export interface Subject {
  readonly scope: string
  readonly page?: string
  readonly view?: string
  readonly id?: string
}

export interface Challenge {
  readonly challenge: string
  readonly template: string
  readonly period: string
  readonly target: number
  readonly done: number
  /** How many somebody else did. */
  readonly others: number
  readonly state: string
  readonly ends: number
  readonly scope?: string
  readonly scopeName?: string
  readonly findings?: readonly ChallengeFinding[]
  /** The first `done` of them are met. */
  readonly stages?: readonly string[]
}

export interface ChallengeFinding {
  readonly key: string
  readonly source: string
  readonly state: string
  readonly name?: string
  readonly detail?: string
  readonly count?: number
  readonly at?: { readonly page: string; readonly id: string }
}

/** Where somebody's points came from, and how many in each recent week. */
export interface ProgressFigures {
  readonly sources: Readonly<Record<'findings' | 'loops' | 'paths', PointSource>>
  readonly weeks: readonly { readonly from: number; readonly points: number }[]
}

interface PointSource {
  readonly count: number
  readonly points: number
}

export interface LessonMove {
  readonly move: 'done' | 'later' | 'leave' | 'pause' | 'restart' | 'skip' | 'start'
  readonly path: string
  /** Of a step that is done or skipped. */
  readonly step?: number
}

/** Reads what a server has sent; nothing where it says nothing of progress. */
export function progressIn(value: unknown): ProgressAnswer | undefined {
  const said = recordOf(value)
  if (typeof said.counted !== 'boolean') return undefined
  const level = recordOf(said.level)
  return given({
    counted: said.counted,
    points: countIn(said.points) ?? 0,
    level: given({ number: countIn(level.number) ?? 0, next: countIn(level.next) }),
    badges: listIn(said.badges, badgeIn),
    paths: listIn(said.paths, pathIn),
    challenges: Array.isArray(said.challenges) ? listIn(said.challenges, challengeIn) : undefined,
    scoringHidden: said.scoringHidden === true,
    offer: textIn(said.offer),
  })
}

export function figuresIn(value: unknown): ProgressFigures | undefined {
  const said = recordOf(value)
  if (!Array.isArray(said.weeks)) return undefined
  const sources = recordOf(said.sources)
  const source = (name: string): PointSource => {
    const { count, points } = recordOf(sources[name])
    return { count: countIn(count) ?? 0, points: countIn(points) ?? 0 }
  }
  return {
    sources: { findings: source('findings'), loops: source('loops'), paths: source('paths') },
    weeks: said.weeks.map(recordOf).map(({ from, points }) => ({
      from: timeIn(from),
      points: countIn(points) ?? 0,
    })),
  }
}

function badgeIn(value: unknown): EarnedBadge | undefined {
  const { badge, at } = recordOf(value)
  return typeof badge === 'string' ? { badge, at: timeIn(at) } : undefined
}

function pathIn(value: unknown): PathRecord | undefined {
  const said = recordOf(value)
  const path = textIn(said.path)
  if (path === undefined) return undefined
  const subjects = Object.entries(recordOf(said.subjects)).flatMap(([name, subject]) => {
    const read = subjectIn(recordOf(subject))
    return read ? [[name, read] as const] : []
  })
  return given({
    path,
    state: textIn(said.state),
    done: listIn(said.done, countIn),
    skipped: Array.isArray(said.skipped) ? listIn(said.skipped, countIn) : undefined,
    finished: typeof said.finished === 'number' ? timeIn(said.finished) : undefined,
    replay: said.replay === true,
    needs: textIn(said.needs),
    subjects: new Map(subjects),
  })
}

function subjectIn({ scope, page, view, id }: JsonRecord): Subject | undefined {
  if (typeof scope !== 'string') return undefined
  return given({ scope, page: textIn(page), view: textIn(view), id: textIn(id) })
}

function challengeIn(value: unknown): Challenge | undefined {
  const said = recordOf(value)
  const [challenge, template] = [textIn(said.challenge), textIn(said.template)]
  if (challenge === undefined || template === undefined) return undefined
  return given({
    challenge,
    template,
    period: textIn(said.period) ?? '',
    target: countIn(said.target) ?? 0,
    done: countIn(said.done) ?? 0,
    others: countIn(said.others) ?? 0,
    state: textIn(said.state) ?? '',
    ends: timeIn(said.ends),
    scope: textIn(said.scope),
    scopeName: textIn(said.scopeName),
    findings: Array.isArray(said.findings) ? listIn(said.findings, findingIn) : undefined,
    stages: Array.isArray(said.stages) ? listIn(said.stages, textIn) : undefined,
  })
}

function findingIn(value: unknown): ChallengeFinding | undefined {
  const said = recordOf(value)
  const [key, source] = [textIn(said.key), textIn(said.source)]
  if (key === undefined || source === undefined) return undefined
  const { page, id } = recordOf(said.at)
  return given({
    key,
    source,
    state: textIn(said.state) ?? '',
    name: textIn(said.name),
    detail: textIn(said.detail),
    count: countIn(said.count),
    at: typeof page === 'string' && typeof id === 'string' ? { page, id } : undefined,
  })
}
