import type { Language } from '#shared/words/languages.ts'

/** A short way through one part of the app. Its steps are known by their index, also to the server. */
export interface LearningPath {
  readonly id: string
  readonly name: Said
  readonly badge: Said
  /** What somebody can do once they have walked it. */
  readonly can: readonly Said[]
  readonly steps: readonly Step[]
}

/** `{say:KEY}` in it names a control as the screen does. */
export type Said = Readonly<Record<Language, string>>

export type Step = ExplainStep | ShowStep | DoStep

interface StepBase {
  readonly opens: Opening
  readonly says: StepWords
}

/** Words only; the last step of a path sums up. */
interface ExplainStep extends StepBase {
  readonly kind: 'explain' | 'recap'
}

/** Points at a control, and is done once the person has pressed it, or has arrived where it leads. */
interface ShowStep extends StepBase {
  readonly kind: 'show'
  readonly anchor: Anchor
  /** Arriving there is what counts, and a press on the control is not. */
  readonly page?: string
  /** Whether only the organisation's own screens count, or only those of a scope in it. */
  readonly at?: 'below' | 'organisation'
  /** Where nothing is listed yet, arriving on this page is enough. */
  readonly arriveIfAbsent?: string
}

/** Lets the person do one real thing, of which the server judges whether it is done. */
interface DoStep extends StepBase {
  readonly kind: 'do'
  readonly anchor?: Anchor
  readonly does: Deed
  /** The name under which later steps find what the person has made. */
  readonly names?: string
}

/** What controls are called where they are drawn. The first is the step's own; its openings may lead to the others. */
type Anchor = string | readonly string[]

export interface StepWords {
  readonly title?: Said
  /** Why the step is worth taking. */
  readonly why?: Said
  /** What to do. */
  readonly act?: Said
  readonly more?: Said
  /** Stands for what to do, where the step could only open something else. */
  readonly alt?: Said
  /** Where the control is, for whoever does not see it. */
  readonly where?: Said
  /** Why the control is not there while nothing is listed. */
  readonly empty?: Said
}

export type Deed =
  | { readonly made: string }
  | { readonly made: 'relation'; readonly relationType: readonly string[] }
  | { readonly command: string; readonly elementKind: string }
  /** Judged by the value alone: some forms write every field each time. */
  | { readonly command: string; readonly sets: string; readonly to: string }
  | { readonly said: 'root' }
  | { readonly credited: true }

/** Where a step takes the person. */
export type Opening = typeof STAY | OpeningPlace

export const STAY = { stay: true } as const

export interface OpeningPlace {
  /** The organisation, the scope on the screen, or what the server knows under this name for the person. */
  readonly at: string
  /** `place` is the page of what it is at; without one the scope's home opens. */
  readonly page?: string
  readonly id?: 'record' | 'view'
  readonly tab?: string
  /** Marks the record on its view. */
  readonly select?: true
  /** Opens in its place where this one cannot. */
  readonly else?: OpeningPlace
  /** The step then says what stands in `alt`. */
  readonly say?: 'alt'
}

export const ORGANISATION: OpeningPlace = { at: 'organisation' }
export const YOURS: OpeningPlace = { at: 'yours' }

export function anchorsOf(step: Step): readonly string[] {
  const anchor = 'anchor' in step ? step.anchor : undefined
  if (anchor === undefined) return []
  return typeof anchor === 'string' ? [anchor] : anchor
}

/** Whether the person walks it in a scope of their own, and not on the organisation's real work. */
export const practisedIn = (path: LearningPath): boolean => path.id !== 'checks' && hasDoStep(path)

export const hasDoStep = ({ steps }: LearningPath): boolean => steps.some(({ kind }) => kind === 'do')

/** All but the summing up. */
export const requiredSteps = ({ steps }: LearningPath): readonly number[] =>
  steps.flatMap(({ kind }, index) => (kind === 'recap' ? [] : [index]))

/** The first step that is not done yet. */
export function stepAt({ steps }: LearningPath, done: readonly number[]): number | undefined {
  const index = steps.findIndex((_, at) => !done.includes(at))
  return index === -1 ? undefined : index
}

/** The number of the step that somebody is at, among those that count. */
export function stepsOf(
  path: LearningPath,
  done: readonly number[],
): { readonly at: number; readonly count: number } {
  const required = requiredSteps(path)
  const behind = required.filter((index) => done.includes(index)).length
  return { at: Math.min(behind + 1, required.length), count: required.length }
}
