import { createContext, use } from 'react'

import type { RecordAddress } from '#renderer/model/analysis/analysisWork.ts'
import type { CauseAbove } from '#renderer/model/analysis/rootRefusal.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Experiment, ExperimentOutcome } from '#renderer/model/kinds/experiment.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import type { Commit, CommitBelow } from '../commitWork.ts'
import type { HeldRecord } from './selectedRecord.ts'

/**
 * What the readers, menus and editors of analysis records know and may ask for. Components ask for it by
 * `useReader`; plain functions, such as those that build a menu, take as an argument the parts that they read.
 */
export interface ReaderContext extends AnalysisRead, RecordWords, RecordSteps, RecordWays {}

/** As drawn. Whoever writes works from the lists that `commit` hands in. */
export interface AnalysisRead {
  /** The path of the open scope; empty for the organisation. */
  readonly here: string
  readonly work: IndexedAnalysis
  readonly below: readonly IndexedAnalysis[]
  readonly decisions: readonly Decision[]
  readonly plans: readonly Transition[]
  /** By record of the scope, the causes above that explain it; nothing while the tree is not read. */
  explainedAbove?(scope: string): ReadonlyMap<string, readonly CauseAbove[]>
}

export interface RecordWords {
  readonly t: Translate
  readonly language: Language
  /** "OB-0007 Invoices come back", with its scope behind it when that is not the one it is read `from`. */
  nameOf(id: string, scope?: string, from?: string): string
  nameOfScope(path: string): string
  elementName(id: string): string
  /** Where a record went that was merged or moved; nothing while it stands. */
  observationAway(observation: Observation, scope?: string): AwayLabel | undefined
  causeAway(cause: Cause, scope?: string): AwayLabel | undefined
}

/** What may be done with records. */
export interface RecordSteps {
  readonly readOnly: boolean
  readonly today: string
  readonly commit: Commit
  /** Absent where no scope below may be changed. */
  readonly changeBelow?: CommitBelow
  readonly lifecycle: Lifecycle
  readonly ask: RecordAsks
  /** Absent where nothing may be changed. */
  openLink?(request: LinkRequest): void
  /** Opens a record of the open scope for writing; absent where nothing may be changed. */
  edit?(key: string): void
  /** Has the reader of a cause ask or refuse something; without a panel it stops. */
  askPanel(key: string, panel?: CausePanel): void
  /** What the reader of this cause asks or refuses now. */
  readonly asked?: { readonly key: string; readonly panel: CausePanel }
  /** Both are absent where nothing may be changed. */
  onDecide?(solution: string): void
  onStartPlan?(solution: string): void
}

/** The ways to other records. */
interface RecordWays {
  /** Selects another record by its key; typed words ask before they go. */
  openKey(key: string): void
  /** Leaves the page for another scope. */
  openScope(path: string, id?: string): void
  copyLink(held: HeldRecord): void
}

type CausePanel = 'root' | 'org'

export interface AwayLabel {
  readonly label: string
  readonly scope?: string
  readonly date?: string
  /** It lives on elsewhere, rather than in another record. */
  readonly moved?: boolean
  readonly open?: () => void
}

/** The steps that may ask something before they land. */
export interface Lifecycle {
  seeAgain(observation: Observation, scope?: string, landed?: () => void): void
  verify(cause: Cause): void
  moveExperiment(experiment: Experiment, to: ExperimentOutcome): void
}

/** Each opens a dialog or a page of its own. */
export interface RecordAsks {
  archive(observation: string): void
  note(observation: Observation, scope?: string): void
  /** Lets several records become one, of which the first is to stay. Absent where nothing may be changed. */
  merge?(kind: 'cause' | 'observation', records: readonly RecordAddress[]): void
  /** Absent where there is no other scope to move to. */
  move?(observation: string): void
  remove(kind: 'cause' | 'experiment' | 'observation' | 'solution', id: string): void
  propose(cause?: string): void
  address(solution: Solution): void
  plan(solution: Solution): void
  drop(solution: Solution): void
  waive(solution: Solution): void
}

/**
 * Asks for a link: "cause" asks why of an observation and "deeper" of a cause, "org" looks in the open scope for
 * what is behind a record below, and "local" leads from a cause of the open scope to one below.
 */
export interface LinkRequest {
  readonly mode: 'cause' | 'deeper' | 'local' | 'org'
  readonly id: string
  readonly scope?: string
  /** Begins with the causes that are there, rather than with a new one. */
  readonly existing?: boolean
}

const Reader = createContext<ReaderContext | undefined>(undefined)

export const ReaderProvider = Reader.Provider

export function useReader(): ReaderContext {
  const reader = use(Reader)
  if (!reader) throw new Error('no observations page is around this part of the screen')
  return reader
}
