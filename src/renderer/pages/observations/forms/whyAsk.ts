import { linkCause, linkRefusal } from '#renderer/model/analysis/causeLinks.ts'
import { liveCauses } from '#renderer/model/analysis/causes.ts'
import type { Cause, CauseStrength } from '#renderer/model/kinds/cause.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import type { ChangeWork } from '../commitWork.ts'
import type { AnalysisRead } from '../readers/readerContext.ts'

/** What somebody asks why of: observations, or one cause, of one scope. */
export interface WhyAsk {
  readonly mode: 'cause' | 'deeper'
  readonly ids: readonly string[]
  readonly scope?: string | undefined
  /** Begins with the causes that are there, rather than with a new one. */
  readonly existing?: boolean | undefined
}

export function listsAsked(
  { scope }: Pick<WhyAsk, 'scope'>,
  { work, below }: AnalysisRead,
): Pick<IndexedAnalysis, 'causes' | 'observations'> {
  const lists = scope === undefined ? work : below.find((each) => each.scope === scope)
  return lists ?? { observations: [], causes: [] }
}

const explains = (cause: Cause | undefined, id: string) =>
  cause?.explains.some((link) => link.id === id && link.scope === undefined) ?? false

/** The causes of the same scope that could be the answer to all that was asked. */
export function candidatesFor(causes: readonly Cause[], { ids }: WhyAsk): readonly Cause[] {
  return liveCauses(causes).filter((cause) =>
    ids.every((id) => cause.id !== id && !explains(cause, id) && !linkRefusal(causes, cause.id, { id })),
  )
}

/** Answers with a cause. `add` makes it where it is new. */
export function answerWhy(
  { mode, ids }: WhyAsk,
  cause: string,
  strength: CauseStrength,
  add: (causes: readonly Cause[]) => readonly Cause[] = (causes) => causes,
): ChangeWork {
  return (now) => {
    const asked = mode === 'cause' ? now.observations : now.causes
    if (!ids.every((id) => asked.some((record) => record.id === id))) return undefined

    const causes = ids.reduce((held, id) => linkCause(held, cause, { id, strength }), add(now.causes))
    const answer = causes.find(({ id }) => id === cause)
    if (!answer) return undefined
    // Meanwhile somebody may have said that it ends here.
    return ids.every((id) => explains(answer, id)) ? { causes } : { refused: 'observation.changedMeanwhile' }
  }
}

/** What both ways to answer are given. */
export interface AnswerProps {
  readonly ask: WhyAsk
  readonly candidates: readonly Cause[]
  /** An answer is on its way. */
  readonly working: boolean
  readonly answer: (cause: string, isRoot: boolean, change: ChangeWork) => void
}
