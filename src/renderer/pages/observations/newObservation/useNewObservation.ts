import { useState } from 'react'

import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { nodeKey } from '../analysis/recordKeys.ts'
import { changeIn, type ChangeWork } from '../commitWork.ts'
import { useRecordedBy } from '../editor/useRecordedBy.ts'
import { FIELD_EXAMPLE, problemsLine, problemText } from '../forms/formWords.ts'
import { observationBody } from '../forms/observationSections.ts'
import { recordObservation } from '../forms/recordObservation.ts'
import { useDiscardAsk } from '../forms/useDiscardAsk.ts'
import { useReader } from '../readers/readerContext.ts'
import { causesToRecord, isWritten, NO_CAUSES } from './namedCauses.ts'
import {
  hasWords,
  nothingSaid,
  problemsOf,
  type SaidObservation,
  type SaidProblems,
} from './saidObservation.ts'

export interface NewObservationGiven {
  /** The scopes to which an observation may belong, the open one first. */
  readonly scopes: readonly IndexedAnalysis[]
  /** Given the observation where nobody has said yet why it is so. */
  readonly onRecorded: (unexplained?: { readonly id: string; readonly scope?: string | undefined }) => void
  readonly onClose: () => void
}

/** What a person says of an observation and why it is so, until it is recorded. */
export function useNewObservation({ scopes, onRecorded, onClose }: NewObservationGiven) {
  const reader = useReader()
  const { t, today, here } = reader
  const recordedBy = useRecordedBy()
  const { makeId } = useParts().props
  const [said, say] = useState(() => nothingSaid(today))
  const [path, setPath] = useState(here)
  const [causes, setCauses] = useState(NO_CAUSES)
  const [hasDropped, setDropped] = useState(false)
  const [problems, setProblems] = useState<SaidProblems>({})
  const [refused, setRefused] = useState<string>()
  const { working, land } = useLanding()
  const draft = useDiscardAsk(hasWords(said) || causes.rows.length > 0 || isWritten(causes.draft), onClose)
  const lists = scopes.find((each) => each.scope === path) ?? scopes[0]!
  const scope = lists.scope === here ? undefined : lists.scope
  const named = causesToRecord(causes)

  function record() {
    const wrong = problemsOf(said, today)
    setProblems(wrong)
    if (Object.keys(wrong).length > 0) return

    setRefused(undefined)
    const { sections, ...fields } = said
    const about = scope === undefined ? said.about : []
    let id = ''
    const add: ChangeWork = (now) => {
      const body = observationBody(sections, t)
      const recorded = recordObservation(now, {
        ...fields,
        about,
        body,
        recordedBy,
        causes: named,
        makeId,
        t,
      })
      id = recorded.id
      return { observations: recorded.observations, causes: recorded.causes }
    }
    land(
      () => changeIn(reader, scope, add, setRefused),
      () => {
        draft.landed()
        onRecorded(named.length > 0 ? undefined : { id, scope })
      },
    )
  }

  return {
    said,
    change(next: Partial<SaidObservation>) {
      say({ ...said, ...next })
      setRefused(undefined)
      // Each problem goes as its field is mended; who is affected is said in a section.
      const mended = new Set('sections' in next ? ['affected'] : Object.keys(next))
      setProblems(Object.fromEntries(Object.entries(problems).filter(([field]) => !mended.has(field))))
    },
    /** What the scope keeps to which it is to belong. */
    lists,
    /** Absent for the open scope. */
    scope,
    changeScope(next: string) {
      const kept = causes.rows.filter(({ kind }) => kind === 'new')
      setDropped(kept.length < causes.rows.length)
      setCauses({ ...causes, rows: kept })
      setPath(next)
      setRefused(undefined)
    },
    causes,
    setCauses,
    /** The causes to record with it. */
    named,
    /** Causes of another scope were left out as the scope was changed. */
    hasDropped,
    hearDropped: () => setDropped(false),
    problemWith: (field: keyof typeof FIELD_EXAMPLE) => problemText(field, problems[field], t),
    /** Why it was not recorded. */
    line: refused ?? problemsLine(Object.keys(problems).length, t),
    working,
    record,
    /** It is one that stands already, and was seen again. */
    seenAgain: (observation: Observation) =>
      reader.lifecycle.seeAgain(observation, scope, () => {
        draft.landed()
        reader.openKey(nodeKey(observation.id, scope))
      }),
    cancel: draft.cancel,
  }
}
