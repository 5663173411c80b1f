import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SettleRow } from '#renderer/kit/pages/SettleRow.tsx'
import { clockTime } from '#renderer/model/days/dayWords.ts'
import { stepWords } from '#renderer/model/history/stepWords.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { inSentence } from '#shared/words/labelForms.ts'
import { listed } from '#shared/words/listed.ts'

import { fieldWord, valueWord } from '../changes/changeWords.ts'
import { isMoveOnly, theirSide, titleOf } from '../changes/theirSide.ts'
import type { ConflictDifference } from '../conflicts/conflictDifference.ts'
import { commandFor, type SettleChoice } from '../conflicts/settleCommand.ts'
import type { Resolution } from '../pending/conflict.ts'
import { chosenOf, type ChosenSides, keepChosen, type Side } from './chosenSides.ts'
import { DrawingsMet, drawingsMet } from './DrawingsMet.tsx'
import { choiceOf } from './settleQuestion.ts'

interface WhichHoldsProps {
  conflict: Resolution
  model: Model
  difference: ConflictDifference
  choosable: readonly string[]
  onAnswer: (choice: SettleChoice) => void
  onLater: () => void
}

type Sides = Pick<ConflictDifference['fields'][number], 'mine' | 'theirs'>

/** Both sides in words, and the choice between them: whole, or field by field. */
export function WhichHolds({ conflict, model, difference, choosable, onAnswer, onLater }: WhichHoldsProps) {
  const { t, language } = useStrings()
  const names = usePersonNames()
  const [sides, setSides] = useState(() => chosenOf(conflict.changeId))
  const { who, at } = theirSide(conflict, t)
  const { mine, theirs, fields } = difference
  const name = titleOf(conflict, model, t) ?? mine.name ?? '—'
  const isMoved = isMoveOnly(conflict)
  const isByField = choosable.length > 0
  const choice = isByField ? choiceOf(sides, choosable) : undefined
  const timed = (whose: string, moment?: number) =>
    moment === undefined
      ? whose
      : t('hosted.settle.whoAt', { who: whose, time: clockTime(new Date(moment), language) })

  function choose(field: string, side: Side) {
    const next: ChosenSides = { ...sides, [field]: side }
    setSides(next)
    keepChosen(conflict.changeId, next)
  }

  const drawings = drawingsMet(conflict, model)
  const isRepeated = (field: string, at: number) =>
    field === 'order' && fields.findIndex((each) => each.field === field) < at
  const said = fields.filter(
    ({ field }, at) => !isRepeated(field, at) && (!drawings || !field.startsWith('drawing')),
  )
  // What reads alike on both sides says nothing, such as two lists of as many entries.
  const rows = said
    .map(({ field, ...values }) => rowOf(field, values))
    .filter(({ field, first, second }) => choosable.includes(field) || first !== second)
  if (rows.length === 0 && !drawings) rows.push(isMoved ? rowOf('order') : asWhole())
  const sentence = drawings
    ? 'hosted.settle.drawing'
    : isMoved
      ? 'hosted.settle.moved'
      : 'hosted.settle.sentence'
  return (
    <>
      <p>{t(sentence, { who, name })}</p>
      <div className="hosted-settle">
        <div className="kit-settle hosted-settle__heads">
          <span />
          <Head whose={timed(who, at)} where={t('hosted.settle.onServer')} />
          <Head whose={timed(t('hosted.settle.you'), conflict.at)} where={t('hosted.settle.notOnServer')} />
        </div>
        {drawings && (
          <DrawingsMet
            scope={conflict.scopeId ?? conflict.scope}
            drawings={drawings}
            names={{ theirs: who, mine: t('hosted.settle.you') }}
          />
        )}
        {rows.map(({ field, ...row }) => (
          <SettleRow
            key={field}
            {...row}
            firstName={who}
            secondName={t('hosted.settle.you')}
            chosen={sides[field]}
            onChoose={choosable.includes(field) ? (side) => choose(field, side) : undefined}
          />
        ))}
      </div>
      <p className="hosted-settle__quiet">
        {drawings && commandFor(conflict, { keep: 'theirs' }, model)
          ? t('hosted.settle.shapes')
          : rows.some(({ field }) => field !== '')
            ? t('hosted.settle.onlyDiffers', { name })
            : t('hosted.settle.whole', { who })}
      </p>
      <p className="hosted-settle__then">{consequence()}</p>
      <div className="hosted-settle__acts">
        {isByField && (
          <Button variant="primary" disabled={!choice} onClick={() => choice && onAnswer(choice)}>
            {t('hosted.settle.keepChosen')}
          </Button>
        )}
        <Button onClick={() => onAnswer({ keep: 'theirs' })}>{t('hosted.settle.keepTheirs', { who })}</Button>
        <Button onClick={() => onAnswer({ keep: 'mine' })}>{t('hosted.settle.keepYours')}</Button>
        <Button variant="quiet" onClick={onLater}>
          {t('hosted.settle.later')}
        </Button>
      </div>
    </>
  )

  function rowOf(field: string, values?: Sides) {
    // A number says nothing of where something stands.
    const isPlace = field === 'order' || !values
    const named = { field, model, names }
    return {
      field,
      label: fieldWord(field, t),
      first: isPlace ? t('hosted.settle.placeOf', { who }) : valueWord(values.theirs, t, named),
      second: isPlace ? t('hosted.settle.yourPlace') : valueWord(values.mine, t, named),
    }
  }

  function asWhole() {
    return {
      field: '',
      label: t('hosted.settle.change'),
      first: theirs.map((line) => stepWords(line, t, language)).join(' · ') || '—',
      second: stepWords(mine, t, language),
    }
  }

  function consequence(): string {
    const stands = t('hosted.settle.consequence', { who })
    if (isByField && !choice) return `${t('hosted.settle.chooseEach')} ${stands}`
    if (choice?.keep !== 'merge') return stands
    const chosen = (side: Side) =>
      listed(
        choosable
          .filter((field) => sides[field] === side)
          .map((field) => inSentence(fieldWord(field, t), language)),
        t,
      )
    return t('hosted.settle.mixed', { mine: chosen('second'), theirs: chosen('first'), who })
  }
}

function Head({ whose, where }: { whose: string; where: string }) {
  return (
    <div>
      <b>{whose}</b>
      <small>{where}</small>
    </div>
  )
}
