import { type ReactNode, useState } from 'react'

import { CitationsSection, CommentThread } from '#renderer/lazyParts.ts'
import { formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { isMerged, isMoved } from '#renderer/model/analysis/observationStates.ts'
import { isAbout } from '#renderer/model/comments/commentable.ts'
import { RecordChanges } from '#renderer/records/changes/RecordChanges.tsx'
import { useComments } from '#renderer/records/comments/commentsContext.ts'

import { pictureKey } from '../../analysis/recordKeys.ts'
import { type ReaderContext, useReader } from '../readerContext.ts'
import type { HeldRecord } from '../selectedRecord.ts'

interface RecordTalkProps {
  readonly held: HeldRecord
  readonly mayCite?: boolean
  /** Stands before the comments. */
  readonly children?: ReactNode
}

/** What people say about a record, who changed it, and, where it is kept here, the principles that it goes by. */
export function RecordTalk({ held, mayCite, children }: RecordTalkProps) {
  const reader = useReader()
  const { kind, record, scope } = held
  const about = { kind, id: record.id }
  const said = useComments()?.comments ?? []
  const isAway = kind === 'observation' && (isMerged(record) || isMoved(record))
  // Somebody may be writing in the thread while a colleague merges the observation.
  const [wasHere] = useState(!isAway)
  // Where it went, people read on and answer. A thread that was left here stays, also once its last comment is deleted.
  const hasThread = wasHere || !isAway || said.some((comment) => isAbout(comment, about))
  return (
    <>
      {mayCite !== undefined && scope === undefined && (
        <CitationsSection about={about} subject={`${record.title}\n${record.body}`} readOnly={!mayCite} />
      )}
      <RecordChanges
        about={about}
        scope={scope}
        first={kind === 'observation' || kind === 'cause' ? 'recorded' : 'proposed'}
      />
      {children}
      {hasThread && (
        <CommentThread
          about={about}
          scope={scope}
          nameOfScope={scope === undefined ? undefined : reader.nameOfScope(scope)}
          onOpenScope={scope === undefined ? undefined : () => reader.openScope(scope, record.id)}
          {...originsOf(held, reader)}
        />
      )}
    </>
  )
}

interface Origin {
  readonly id: string
  readonly scope?: string
}

/** Names the record on which a comment was first written: one that was merged, or this one before it moved here. */
function originsOf(held: HeldRecord, { here, nameOf, openKey, nameOfScope }: ReaderContext) {
  const cameFrom = ({ id, scope }: Origin) =>
    held.kind === 'observation' && id === held.record.id && scope !== undefined
      ? held.record.history.find((event) => event.kind === 'movedIn' && event.scope === scope)
      : undefined
  return {
    nameOf(origin: Origin) {
      const { number, scope } = cameFrom(origin) ?? {}
      if (number === undefined || scope === undefined) return nameOf(origin.id, origin.scope)
      return `${formatObservationNumber(number)} (${nameOfScope(scope)})`
    },
    openFrom: (origin: Origin) =>
      cameFrom(origin) ? undefined : () => openKey(pictureKey(here, origin.scope ?? here, origin.id)),
  }
}
