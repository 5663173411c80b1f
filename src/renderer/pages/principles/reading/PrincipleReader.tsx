import '../principles.css'
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Band } from '#renderer/kit/pages/Band.tsx'
import { NextStep } from '#renderer/kit/recordPage/NextStep.tsx'
import { Preview, PreviewFact } from '#renderer/kit/recordPage/Preview.tsx'
import { RecordActions } from '#renderer/kit/recordPage/RecordActions.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { CommentThread } from '#renderer/lazyParts.ts'
import { commentCount } from '#renderer/model/comments/commentThreads.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { PrincipleReference } from '#renderer/model/kinds/principle.ts'
import { isStanding } from '#renderer/model/principles/principleRefusal.ts'
import type { FoundPrinciple } from '#renderer/model/principles/suggestPrinciples.ts'
import { RecordChanges } from '#renderer/records/changes/RecordChanges.tsx'
import { printedNumber } from '#renderer/records/citations/printedNumber.ts'
import { pointedOn, useComments } from '#renderer/records/comments/commentsContext.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { usePrinciples } from '#renderer/records/principles/principlesContext.ts'
import {
  PRINCIPLE_STATUS_WORD,
  REGIME_SENTENCE,
  wordOf,
} from '#renderer/records/principles/principleWords.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { plural } from '#shared/words/translate.ts'

import { refOf, rowId } from '../principleSections.ts'
import { MergeDialog } from './MergeDialog.tsx'
import { Relations } from './Relations.tsx'
import { Use } from './Use.tsx'
import { Written } from './Written.tsx'

interface PrincipleReaderProps {
  readonly found: FoundPrinciple
  /** The rows of the list, as it has them. */
  readonly ids: readonly string[]
  readonly onSelect: (row: string | undefined) => void
  readonly onPick: (principle: PrincipleReference | undefined) => void
  readonly onEdit: () => void
}

/** Reads one principle over its list. */
export function PrincipleReader({ found, ids, onSelect, onPick, onEdit }: PrincipleReaderProps) {
  const { t, language } = useStrings()
  const { share } = useParts()
  const access = usePrinciples()
  const [asked, ask] = useState<'merge' | 'remove'>()
  const [thread, openThread] = useState<'led' | 'pressed'>()
  const { here, mayWrite, nameOfScope, setStatus, sourceOf } = access
  const { scope, principle, groups } = found
  const { id, title, status, acceptedOn, question, keywords = [] } = principle
  const isHere = scope === here
  const isWritable = mayWrite(scope) && isStanding(principle)
  const survivor = principle.mergedInto && access.find({ scope, id: principle.mergedInto })
  const about = { kind: 'principle', id } as const
  const comments = useComments()
  const said = commentCount(comments?.comments ?? [], about)
  if (!thread && pointedOn(comments, about) !== undefined) openThread('led')
  const number = printedNumber(principle)
  const keeper = nameOfScope(scope)
  const filed = groups.filter((group) => principle.groups.includes(group.id)).map(({ name }) => name)

  const copyLink = {
    label: t('common.copyLink'),
    onSelect: () => share.shareTo({ scope, page: 'principles', id }),
  }
  const changes: readonly (MenuEntry | false)[] = [
    status === 'accepted' && { label: t('principles.retire'), onSelect: () => setStatus(id, 'retired') },
    status === 'retired' && { label: t('principles.restore'), onSelect: () => setStatus(id, 'accepted') },
    { label: t('principles.merge'), onSelect: () => ask('merge') },
    {
      label: `${t('principles.remove')}…`,
      final: true,
      refused: useRemoveRefusal(refOf(found)),
      onSelect: () => ask('remove'),
    },
  ]
  const standing =
    status === 'accepted' && acceptedOn
      ? t('principles.acceptedOn', { date: formatDay(acceptedOn, language) })
      : wordOf(PRINCIPLE_STATUS_WORD, status, t)

  return (
    <Preview
      ids={ids}
      currentId={rowId(refOf(found))}
      onSelect={onSelect}
      listWord={t('principles.listWord')}
      title={title}
      code={isHere ? number : t('principles.numberIn', { number, scope: keeper })}
      actions={
        <RecordActions
          edit={isWritable ? { onPress: onEdit } : undefined}
          more={[copyLink, ...(isWritable ? changes.filter((entry) => entry !== false) : [])]}
        />
      }
      next={
        isWritable && status === 'candidate' ? (
          <NextStep
            actions={[
              { label: t('principles.accept'), primary: true, onPress: () => setStatus(id, 'accepted') },
            ]}
          />
        ) : undefined
      }
      facts={
        <>
          <PreviewFact label={t('principles.factKept')}>{keeper}</PreviewFact>
          {filed.length > 0 && (
            <PreviewFact label={t('principles.factGroups')}>{filed.join(', ')}</PreviewFact>
          )}
          {keywords.length > 0 && (
            <PreviewFact label={t('principles.keywords')}>{keywords.join(', ')}</PreviewFact>
          )}
        </>
      }
    >
      {!isHere && (
        <Band
          tone="info"
          title={t(sourceOf(scope) === 'topic' ? 'principles.keptInTopic' : 'principles.keptAbove', {
            scope: keeper,
          })}
          action={
            <Button size="small" onClick={() => access.open(refOf(found))}>
              {t('principles.openIn', { scope: keeper })}
            </Button>
          }
        />
      )}
      {isStanding(principle) ? (
        <p className="principles-standing">
          {standing}. {wordOf(REGIME_SENTENCE, principle.regime, t)}
        </p>
      ) : (
        <Band
          tone="info"
          title={t('principles.mergedInto', {
            name: survivor ? `${printedNumber(survivor.principle)} ${survivor.principle.title}` : '—',
          })}
          action={
            survivor && (
              <Button size="small" onClick={() => onPick(refOf(survivor))}>
                {t('solution.openRecord', { name: printedNumber(survivor.principle) })}
              </Button>
            )
          }
        />
      )}
      {status === 'candidate' && question && (
        <Band tone="info" title={t('principles.question', { question })} />
      )}
      <div className="principles-statement">{renderMarkdown(principle.statement, { scope })}</div>
      <Written principle={principle} scope={scope} />
      <Use found={found} />
      <Relations found={found} onPick={onPick} />
      {isHere &&
        (thread ? (
          <CommentThread about={about} focusNew={thread === 'pressed'} />
        ) : (
          <p className="principles-comments">
            <Button onClick={() => openThread('pressed')}>
              {said > 0 ? t('comments.count', { count: said }) : t('principles.writeComment')}
            </Button>
          </p>
        ))}
      <RecordChanges about={about} scope={scope} first="proposed" />
      {asked === 'merge' && <MergeDialog survivor={principle} onClose={() => ask(undefined)} />}
      <ConfirmDialog
        open={asked === 'remove'}
        title={t('principles.removeTitle', { number })}
        body={t('principles.removeBody')}
        cancelLabel={t('common.cancel')}
        confirmLabel={t('common.delete')}
        onCancel={() => ask(undefined)}
        onConfirm={() => access.remove(id) && onPick(undefined)}
      />
    </Preview>
  )
}

/** What is cited anywhere stays, and nobody knows while a scope can't be read. */
function useRemoveRefusal(ref: PrincipleReference) {
  const { t } = useStrings()
  const { citationsTo, unread } = usePrinciples()
  const cited = citationsTo(ref).length
  if (cited > 0) {
    return plural(t, { one: 'principles.removeRefusedOne', other: 'principles.removeRefused' }, cited)
  }
  return unread.length > 0 ? t('principles.removeNotAllRead') : undefined
}
