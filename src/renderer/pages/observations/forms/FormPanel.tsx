/*
 * Shows the form that `open` names and moves on by asking the page, through `onOpen`, for the next
 * one. A new observation can lead to the recorded step, that step to the question why, and each
 * answer there to a further question. The panel holds no state of its own.
 */
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { NewObservationPanel } from '../newObservation/NewObservationPanel.tsx'
import { RecordedPanel } from '../newObservation/RecordedPanel.tsx'
import { useReader } from '../readers/readerContext.ts'
import { listsAsked, type WhyAsk } from './whyAsk.ts'
import { WhyLadder } from './WhyLadder.tsx'

/** The form at the side of the page. */
export type OpenForm =
  | { readonly form: 'new' }
  | { readonly form: 'recorded'; readonly id: string; readonly scope?: string | undefined }
  | { readonly form: 'why'; readonly ask: WhyAsk }

interface FormPanelProps {
  readonly open: OpenForm
  /** The scopes that are looked at, the open one first. */
  readonly scopes: readonly IndexedAnalysis[]
  /** Without a form the side is free again. */
  readonly onOpen: (form?: OpenForm) => void
  readonly onSelect: (key: string) => void
}

export function FormPanel({ open, scopes, onOpen, onSelect }: FormPanelProps) {
  const reader = useReader()
  const close = () => onOpen()
  switch (open.form) {
    // Without `reader.changeBelow` only the first scope is offered, which relies on the open scope
    // standing first. If `onRecorded` hands over nothing, `onOpen` receives undefined and the side
    // closes.
    case 'new':
      return (
        <NewObservationPanel
          scopes={reader.changeBelow ? scopes : scopes.slice(0, 1)}
          onRecorded={(unexplained) => onOpen(unexplained && { form: 'recorded', ...unexplained })}
          onClose={close}
        />
      )
    case 'recorded': {
      const { id, scope } = open
      // Looked up by id at each render instead of being carried in `open`, so the panel shows the
      // record as the lists now hold it. If it is no longer there, nothing is rendered.
      const observation = listsAsked({ scope }, reader).observations.find((each) => each.id === id)
      return (
        observation && (
          <RecordedPanel
            observation={observation}
            onAsk={() => onOpen({ form: 'why', ask: { mode: 'cause', ids: [id], scope } })}
            onClose={close}
          />
        )
      )
    }
    case 'why': {
      const { ask } = open
      // The key consists of the mode and the ids, such as `cause:a,b`, so moving on to another
      // question mounts a new ladder and drops the local state of the last one.
      return (
        <WhyLadder
          key={`${ask.mode}:${ask.ids.join()}`}
          ask={ask}
          onNext={(next) => onOpen({ form: 'why', ask: next })}
          onSelect={onSelect}
          onClose={close}
        />
      )
    }
  }
}
