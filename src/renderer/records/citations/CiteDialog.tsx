import { useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { DialogChoices } from '#renderer/kit/dialogs/DialogChoices.tsx'
import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { GroupedPicker } from '#renderer/kit/fields/GroupedPicker.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { takeFocus } from '#renderer/kit/surfaces/takeFocus.ts'
import type { CitationStance } from '#renderer/model/kinds/citation.ts'
import type { PrincipleReference } from '#renderer/model/kinds/principle.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { stancesOf } from '#renderer/model/principles/citable.ts'
import { type CitationRefusal, citationRefusal } from '#renderer/model/principles/citationRefusal.ts'
import { isCitable } from '#renderer/model/principles/principleRefusal.ts'
import { principleRef } from '#renderer/model/references/parseRef.ts'
import { given } from '#shared/given.ts'

import { usePrinciples } from '../principles/principlesContext.ts'
import { REFUSAL_WORD, REGIME_WORD, STANCE_TIP, STANCE_WORD, wordOf } from '../principles/principleWords.ts'
import { printedNumber } from './printedNumber.ts'
import { whence } from './whence.ts'

export interface CiteAsked {
  /** Chosen from the start. */
  readonly principle?: PrincipleReference
  readonly aspect?: number
  /** An element itself only supports: this writes a decision that deviates for it. */
  readonly deviates?: true
}

interface CiteDialogProps {
  readonly about: RecordReference
  readonly asked: CiteAsked
  readonly onClose: () => void
}

/** Says what a record makes of a principle. */
export function CiteDialog({ about, asked, onClose }: CiteDialogProps) {
  const { t } = useStrings()
  const principles = usePrinciples()
  const deviates = asked.deviates ?? false
  const kind = deviates ? 'decision' : about.kind
  const stances: readonly CitationStance[] = deviates ? ['deviates'] : stancesOf(kind)
  const [picked, setPicked] = useState(asked.principle && principleRef(asked.principle))
  const [aspect, setAspect] = useState(asked.aspect?.toString() ?? '')
  const [stance, setStance] = useState(stances[0]!)
  const [reason, setReason] = useState('')
  const [refused, setRefused] = useState<CitationRefusal>()

  const choices = useMemo(
    () =>
      principles
        .inForce()
        .filter(({ principle }) => isCitable(principle))
        .map(({ scope, principle }) => ({
          id: principleRef({ scope, id: principle.id }),
          label: `${printedNumber(principle)} ${principle.title}`,
          group: whence(principles, scope, t) ?? t('principles.hereGroup'),
          note: wordOf(REGIME_WORD, principle.regime, t),
          scope,
          principle,
        })),
    [principles, t],
  )
  const chosen = choices.find(({ id }) => id === picked)
  const number = chosen ? printedNumber(chosen.principle) : ''
  const refusal = chosen && citationRefusal(chosen.principle, kind, stance, reason)
  const isFixed = refusal === 'principleFixed'
  const asksWhy = !isFixed && (stance === 'deviates' || about.kind === 'observation')

  function choose(id: string | undefined) {
    setPicked(id)
    setAspect('')
    setRefused(undefined)
  }

  function submit() {
    if (!chosen || refusal) return
    const principle = { scope: chosen.scope, id: chosen.principle.id }
    const part = aspect === '' ? undefined : Number(aspect)
    // What was typed for another stance stays out.
    const why = asksWhy ? reason.trim() : ''
    if (deviates) {
      const answer = principles.deviate(about.id, principle, part, why)
      if ('refused' in answer) return setRefused(answer.refused)
      onClose()
      return principles.openDecision(answer.decision)
    }
    const citation = given({ about, principle, aspect: part, stance, reason: why || undefined })
    const refusedNow = principles.cite(citation)
    if (refusedNow) setRefused(refusedNow)
    else onClose()
  }

  return (
    <WritingDialog
      size="m"
      title={t(deviates ? 'principles.deviateTitle' : 'principles.citeTitle')}
      error={refused && t(REFUSAL_WORD[refused], { number })}
      onClose={onClose}
      onSubmit={submit}
      outcome={{
        label: t(deviates ? 'principles.deviateSubmit' : 'principles.citeSubmit'),
        type: 'submit',
        reason: chosen ? refusal && t(REFUSAL_WORD[refusal], { number }) : t('principles.chooseFirst'),
      }}
    >
      {chosen ? (
        <div ref={takeFocus} tabIndex={-1} className="rec-cite__chosen">
          <span>
            {chosen.label}
            <small>
              {chosen.group} · {chosen.note}
            </small>
          </span>
          <Button size="small" variant="quiet" onClick={() => choose(undefined)}>
            {t('principles.chooseOther')}
          </Button>
        </div>
      ) : (
        <GroupedPicker
          field={t('principles.principleField')}
          nothing={t('principles.noneFound')}
          options={choices}
          onPick={choose}
        />
      )}
      {chosen && chosen.principle.aspects.length > 0 && (
        <SelectField
          label={t('principles.aspectField')}
          value={aspect}
          onChange={setAspect}
          options={[
            { value: '', label: t('principles.wholePrinciple') },
            ...chosen.principle.aspects.map(({ number: own, text }) => ({
              value: String(own),
              label: `${printedNumber(chosen.principle, own)} ${text}`,
            })),
          ]}
        />
      )}
      <DialogChoices
        label={t('principles.stanceField')}
        value={stance}
        options={stances.map((value) => ({
          value,
          label: t(STANCE_WORD[value]),
          effect: t(STANCE_TIP[value]),
        }))}
        onChange={(next) => {
          setStance(next)
          setRefused(undefined)
        }}
      />
      {isFixed && <p className="rec-cite__fixed">{t('principles.refusedFixed', { number })}</p>}
      {asksWhy && (
        <TextField
          label={t(stance === 'deviates' ? 'principles.reasonRequired' : 'principles.reasonField')}
          required={stance === 'deviates'}
          rows={2}
          value={reason}
          onChange={setReason}
        />
      )}
      {refusal === 'reasonMissing' && <FieldText>{t('principles.refusedReason', { number })}</FieldText>}
    </WritingDialog>
  )
}
