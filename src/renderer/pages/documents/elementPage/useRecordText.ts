import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { mergedText } from '#renderer/model/lists/mergedText.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

/** Answers whether the change landed. */
export type WriteElement = (id: string, patch: Patch<Element>, coalesce?: string) => boolean

/** How long a text rests before it is written into the description. */
const COMMIT_DELAY_MS = 1200

/** A description while somebody writes it. */
interface Writing {
  /** To which Cancel returns. */
  readonly opened: string
  /** What this page wrote last. */
  readonly last: string
  readonly draft: string
}

/** Takes over what others wrote meanwhile, unless the person has words of their own. */
function following(writing: Writing, stored: string): Writing {
  const isUntouched = writing.draft === writing.last
  return isUntouched && stored !== writing.last ? { opened: stored, last: stored, draft: stored } : writing
}

/** Writes an element's description while the person types, and puts it back when they cancel. */
export function useRecordText(id: string, write: WriteElement, refused: string | undefined) {
  const session = useScopeSession()
  const [held, hold] = useState<Writing>()
  // The page may go before it is drawn again.
  const live = useRef<Writing>(undefined)
  const stored = () => session.indexed().elements.get(id)?.description ?? ''
  const now = () => live.current && following(live.current, stored())

  function keep(next: Writing | undefined) {
    live.current = next
    hold(next)
  }
  function put(text: string): boolean {
    // No `fieldEdit`, which a shared server would get only once the person has left the field: a text can take hours,
    // and this page itself leaves alone what others write meanwhile.
    return !refused && write(id, { description: text || undefined }, `text:${id}`)
  }

  /** With the lines that others wrote meanwhile; nothing where they wrote in the person's own. */
  const together = ({ last, draft: mine }: Writing) => mergedText({ before: last, mine, theirs: stored() })

  /** Leaves alone what somebody else has written since, which comes into the words on Save. */
  function commit() {
    const writing = now()
    if (!writing || writing.draft === writing.last || stored() !== writing.last) return
    if (put(writing.draft)) keep({ ...writing, last: writing.draft })
  }
  function cancel() {
    const writing = now()
    if (writing && writing.last !== writing.opened && stored() === writing.last) put(writing.opened)
    keep(undefined)
  }

  const writing = held && following(held, stored())
  const draft = writing?.draft
  const changed = writing !== undefined && draft !== writing.opened
  const endDraft = useDraft(changed, cancel)

  const commitRested = useEffectEvent(commit)
  useEffect(() => {
    if (draft === undefined) return
    const rest = setTimeout(() => commitRested(), COMMIT_DELAY_MS)
    return () => clearTimeout(rest)
  }, [draft])
  useEffect(() => () => commitRested(), [])

  return {
    /** Absent while the text is only read. */
    draft,
    changed,
    /** Somebody else has written other words in the same place, which Save replaces. */
    changedMeanwhile:
      writing !== undefined && ![writing.last, draft].includes(stored()) && together(writing) === undefined,
    begin(text = stored()) {
      const opened = stored()
      keep({ opened, last: opened, draft: text })
    },
    type(text: string) {
      const before = now()
      if (before) keep({ ...before, draft: text })
    },
    commit,
    save() {
      const done = now()
      if (!done) return
      const words = together(done) ?? done.draft
      if (words !== stored() && !put(words)) return
      endDraft()
      keep(undefined)
    },
    cancel() {
      endDraft()
      cancel()
    },
  }
}
