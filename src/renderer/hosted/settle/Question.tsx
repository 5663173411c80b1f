import { type ReactNode, useEffect, useEffectEvent } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { boardsDrawing } from '#renderer/model/boards/containerBoards.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import { fieldWord, valueWord } from '../changes/changeWords.ts'
import { theirSide } from '../changes/theirSide.ts'
import type { SettleChoice } from '../conflicts/settleCommand.ts'
import { ReportButton, type ReportProblem } from '../feedback/ReportButton.tsx'
import type { Resolution } from '../pending/conflict.ts'
import type { SessionWork } from '../pending/pendingWork.ts'
import { settle, settleQuestion } from './settleQuestion.ts'
import { WhichHolds } from './WhichHolds.tsx'

interface QuestionProps extends Pick<SlotProps, 'closePanel' | 'open'> {
  conflict: Resolution
  /** With its answer nothing is left to ask. */
  isLast: boolean
  work: SessionWork
  session: ScopeSession
  onReport: ReportProblem | undefined
}

/** What becomes of one change that met another. */
export function Question({ conflict, isLast, work, session, open, closePanel, onReport }: QuestionProps) {
  const { t } = useStrings()
  useShownOnBoard(conflict, session, open)
  const isStuck = work.unsettleable().some(({ changeId }) => changeId === conflict.changeId)
  const question = settleQuestion(conflict, session.indexed(), isStuck)

  function answer(choice: SettleChoice) {
    settle(conflict, choice, { work, session })
    const isSettled = !work.unresolved().some(({ changeId }) => changeId === conflict.changeId)
    if (isSettled && isLast) closePanel()
  }
  const drop = <Button onClick={() => answer({ keep: 'theirs' })}>{t('hosted.settle.drop')}</Button>
  switch (question.asks) {
    case 'drop':
      return (
        <Shape
          sentence={t(question.key, { who: theirSide(conflict, t).who })}
          between={<OwnWords command={conflict.command} model={session.indexed()} />}
        >
          {drop}
          {isStuck && (
            <ReportButton
              onReport={onReport}
              problem={{ where: 'hosted.settle', key: question.key, message: t(question.key) }}
            />
          )}
        </Shape>
      )
    case 'keepOrDrop':
      return (
        <Shape sentence={t('hosted.settle.lost')}>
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

/** What the person wrote, which is in no other place once they drop it. */
function OwnWords({ command: { patch }, model }: Pick<Resolution, 'command'> & { model: Model }) {
  const { t } = useStrings()
  const fields = Object.entries(recordOf(patch))
  return (
    fields.length > 0 && (
      <PropertyRows readOnly>
        {fields.map(([field, value]) => (
          <PropertyRow
            key={field}
            label={fieldWord(field, t)}
            value={valueWord(value, t, { field, model })}
          />
        ))}
      </PropertyRows>
    )
  )
}

function Shape({
  sentence,
  between,
  children,
}: {
  sentence: string
  between?: ReactNode
  children: ReactNode
}) {
  return (
    <>
      <p>{sentence}</p>
      {between}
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
    if (board && !another && isCard)
      open({ scope, page: 'board', id: board.id, panel: 'settle', select }, { by: 'provider' })
  })
  useEffect(() => {
    if (element !== undefined) show(element)
  }, [element])
}
