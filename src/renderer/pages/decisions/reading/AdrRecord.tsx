import '../decisions.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Preview } from '#renderer/kit/recordPage/Preview.tsx'
import { CitationsSection, CommentThread } from '#renderer/lazyParts.ts'
import type { AdrGateItem } from '#renderer/model/decisions/adrGate.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { isAdrLocked } from '#renderer/model/decisions/decisionStatus.ts'
import type { DecisionStatus } from '#renderer/model/kinds/decision.ts'
import { RecordChanges } from '#renderer/records/changes/RecordChanges.tsx'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { writtenBody } from '../bodyParts.ts'
import type { ShownDecision } from '../shownDecision.ts'
import { DecisionActions, DecisionNext } from './DecisionActions.tsx'
import { DecisionLinks } from './DecisionLinks.tsx'
import { RecordFacts } from './RecordFacts.tsx'
import { SignersRead } from './SignersRead.tsx'
import { Standing } from './Standing.tsx'

/** What a person can do with the decision that they read. */
export interface ReadingActs {
  /** Opens the writing window, at what a gate item asks for. */
  readonly onWrite: (item?: AdrGateItem) => void
  readonly onMove: (to: DecisionStatus) => void
  readonly onDelete: () => void
}

interface AdrRecordProps extends ReadingActs {
  readonly shown: ShownDecision
  /** As the list has them. */
  readonly ids: readonly string[]
  readonly onSelect: (id: string | undefined) => void
}

/** Reads one decision over its list. */
export function AdrRecord({ shown, ids, onSelect, ...acts }: AdrRecordProps) {
  const { t } = useStrings()
  const { readOnly } = useScopeSession()
  const { moves } = useParts()
  const { decision, above } = shown
  const { id, number, title, body } = decision
  const isLocked = isAdrLocked(decision)
  const mayWrite = !readOnly && !above
  const text = isLocked ? body : writtenBody(body)
  const about = { kind: 'decision', id } as const
  const signers = (
    <SignersRead
      decision={decision}
      onAdd={mayWrite && !isLocked ? () => acts.onWrite('approved') : undefined}
    />
  )
  return (
    <Preview
      ids={ids}
      currentId={id}
      onSelect={onSelect}
      title={title}
      code={
        above
          ? t('adr.numberOf', { number: formatAdrNumber(number), scope: above.name })
          : formatAdrNumber(number)
      }
      dataGuide="decision.record"
      actions={<DecisionActions {...acts} shown={shown} mayWrite={mayWrite} />}
      next={<DecisionNext {...acts} shown={shown} mayWrite={mayWrite} />}
      facts={<RecordFacts shown={shown} text={text} onWrite={mayWrite ? acts.onWrite : undefined} />}
    >
      <Standing shown={shown} />
      <DecisionLinks shown={shown} onSelect={onSelect} />
      {!isLocked && signers}
      <div className="adr-part">
        {text.trim() === '' ? <p>{t('common.empty')}</p> : renderMarkdown(text, { scope: above?.path })}
      </div>
      {isLocked && signers}
      {!above && (
        <div className="adr-part">
          <CitationsSection about={about} subject={`${title}\n${body}`} readOnly={readOnly || isLocked} />
        </div>
      )}
      <div className="adr-part">
        <RecordChanges about={about} scope={above?.path} first="proposed" />
      </div>
      <div className="adr-part">
        <CommentThread
          about={about}
          scope={above?.path}
          nameOfScope={above?.name}
          onOpenScope={above && (() => moves.go({ scope: above.path, page: 'decisions', id }))}
        />
      </div>
    </Preview>
  )
}
