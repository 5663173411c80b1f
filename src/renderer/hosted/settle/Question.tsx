import { type ReactNode, useEffect, useEffectEvent } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { boardsDrawing } from '#renderer/model/boards/containerBoards.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'

import { CopyWords } from '../changes/CopyWords.tsx'
import { inTheWay } from '../changes/inTheWay.ts'
import { holdsWords, type OwnWord, ownWords } from '../changes/ownWords.ts'
import { removedName, theirSide } from '../changes/theirSide.ts'
import type { SettleChoice } from '../conflicts/settleCommand.ts'
import { ReportButton, type ReportProblem } from '../feedback/ReportButton.tsx'
import type { Resolution } from '../pending/conflict.ts'
import type { SessionWork } from '../pending/pendingWork.ts'
import { settle, settleQuestion } from './settleQuestion.ts'
import { WhichHolds } from './WhichHolds.tsx'

interface QuestionProps extends Pick<SlotProps, 'closePanel' | 'copyText' | 'open'> {
  conflict: Resolution
  /** With its answer nothing is left to ask. */
  isLast: boolean
  work: SessionWork
  session: ScopeSession
  /** Whether this person may write in the scope now. */
  mayWrite: boolean
  notify: Notify
  onReport: ReportProblem | undefined
}

/** What becomes of one change that met another. */
export function Question(props: QuestionProps) {
  const { conflict, isLast, work, session, mayWrite, open, closePanel, copyText, notify, onReport } = props
  const { t } = useStrings()
  const names = usePersonNames()
  useShownOnBoard(conflict, session, open)
  const isStuck = work.unsettleable().some(({ changeId }) => changeId === conflict.changeId)
  const question = settleQuestion(conflict, session.indexed(), { isStuck, mayWrite })

  function answer(choice: SettleChoice) {
    settle(conflict, choice, { work, session })
    const isSettled = !work.unresolved().some(({ changeId }) => changeId === conflict.changeId)
    if (isSettled && isLast) closePanel()
    const isGivenUp = choice.keep === 'theirs' || choice.keep === 'nothing'
    if (isSettled && isGivenUp && holdsWords(conflict.command)) {
      notify(t('hosted.settle.givenUp'), 'info', { undo: { onPress: askAgain } })
    }
  }
  /** What the person wrote stands nowhere else. */
  function askAgain() {
    work.restore([conflict])
    open({ scope: conflict.scope, page: 'settle' })
  }
  const sentence = (key?: string) => {
    if (key === undefined) return inTheWay(conflict, t)
    const { who } = theirSide(conflict, t)
    const name = key === 'hosted.settle.gone' ? removedName(conflict, session.history()) : undefined
    return name === undefined ? t(key, { who }) : t('hosted.settle.goneNamed', { who, name })
  }
  const words = ownWords(conflict.command, t, { model: session.indexed(), names })
  const drop = (
    <>
      <Button onClick={() => answer({ keep: 'nothing' })}>{t('hosted.settle.drop')}</Button>
      <CopyWords words={words} copyText={copyText} />
    </>
  )
  switch (question.asks) {
    case 'drop':
      return (
        <Shape sentence={sentence(question.key)} words={words}>
          {drop}
          {isStuck && (
            <ReportButton
              onReport={onReport}
              problem={{
                where: 'hosted.settle',
                key: 'hosted.settle.stuck',
                message: t('hosted.settle.stuck'),
              }}
            />
          )}
        </Shape>
      )
    case 'keepOrDrop':
      return (
        <Shape sentence={sentence(question.key)} words={words}>
          <Button variant="primary" onClick={() => answer({ keep: 'mine' })}>
            {t('hosted.settle.keepYours')}
          </Button>
          {drop}
        </Shape>
      )
    case 'which':
      return (
        <WhichHolds
          conflict={conflict}
          model={session.indexed()}
          {...question}
          onAnswer={answer}
          onLater={closePanel}
        />
      )
  }
}

function Shape({
  sentence,
  words,
  children,
}: {
  sentence: string
  words: readonly OwnWord[]
  children: ReactNode
}) {
  return (
    <>
      <p>{sentence}</p>
      {words.length > 0 && (
        <PropertyRows readOnly>
          {words.map(({ field, label, value }, at) => (
            <PropertyRow key={`${field} ${at}`} label={label} value={value} />
          ))}
        </PropertyRows>
      )}
      <div className="hosted-settle__acts">{children}</div>
    </>
  )
}

/** The board behind the question shows what it is about. What stands on none, or on several, moves nobody away. */
function useShownOnBoard({ command, scope }: Resolution, session: ScopeSession, open: SlotProps['open']) {
  const { type, id } = command
  const element = type === 'element.update' && typeof id === 'string' ? id : undefined
  const show = useEffectEvent((select: string) => {
    const model = session.current()
    const [board, another] = boardsDrawing(model, select)
    // A unit is shown on the chart of units, whichever board it also stands on.
    const isCard = !model.elements.some((each) => each.id === select && isUnit(each))
    if (board && !another && isCard && !isAtCard(select))
      open({ scope, page: 'board', id: board.id, panel: 'settle', select }, { by: 'provider' })
  })
  useEffect(() => {
    if (element !== undefined) show(element)
  }, [element])
}

/** Whoever has just written there sees the board as they chose to. */
function isAtCard(id: string): boolean {
  const card = document.querySelector(`.react-flow__node.selected[data-id="${CSS.escape(id)}"]`)
  return card !== null && card.closest('[inert]') === null
}
