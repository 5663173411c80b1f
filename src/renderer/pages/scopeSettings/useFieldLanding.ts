import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react'

import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useIsOpen } from '#renderer/shell/places/useIsOpen.ts'

import { useSettings } from './settingsContext.ts'
import { dueFor, type SaidField, type TypedValue, typedOver } from './typedValue.ts'

export interface FieldGiven<Value>
  extends Pick<SaidField<Value>, 'field' | 'held'>, Partial<Pick<SaidField<Value>, 'said'>> {
  /** Names the change where it can be taken back. */
  readonly undo: string
}

/** A change that the store refused or that others were ahead of, and the two ways on from there. */
export interface NotLanded {
  readonly busy: boolean
  readonly hasMoved: boolean
  tryAgain(): void
  putBack(): void
}

export interface FieldLanding<Value> {
  readonly value: Value
  change(value: Value): void
  /** Writes what was typed, or this value at once. */
  commit(value?: Value): void
  /** Shows again what is held. */
  putBack(): void
  readonly notLanded?: NotLanded
}

/** One field that writes itself when it is left. Also a field that goes away sends what was typed in it. */
export function useFieldLanding<Value>({
  field,
  held,
  said = (value) => value,
  undo,
}: FieldGiven<Value>): FieldLanding<Value> {
  const { t } = useStrings()
  const { here, write } = useSettings()
  const { refusals, services } = useParts()
  const [typed, setTyped] = useState<TypedValue<Value>>()
  const [busy, setBusy] = useState(false)
  const isOpen = useIsOpen()
  const saidField = { field, held, said }
  const due = typed && dueFor(typed, saidField)
  const { refused, stage } = typed ?? {}
  // The frame lists the same refusal, and may end it first.
  const isEnded = useSyncExternalStore(
    refusals.subscribe,
    () => refused?.id !== undefined && !refusals.list().some(({ id }) => id === refused.id),
  )
  if (isEnded || (stage === 'sent' && due === 'over' && !busy)) setTyped(undefined)

  function letGo(): void {
    if (refused?.id !== undefined) refusals.forget(refused.id)
  }

  async function send({ value, known }: TypedValue<Value>, keepsOwn = false): Promise<void> {
    letGo()
    setTyped({ stage: 'sent', value, known: [held] })
    setBusy(true)
    const saw = { [field]: said(known[0]!) }
    const answer = await write({ [field]: said(value) }, { undo, saw, keepsOwn, scope: here.id, isOpen })
    setBusy(false)
    if (answer.ok) return
    const { isPassed, refusal } = answer
    if (isPassed && !isOpen()) services.toasts.notify(t('settings.passed', { what: undo }), 'warning')
    const left: TypedValue<Value> = isPassed
      ? { stage: 'asked', value, known }
      : { stage: 'sent', value, known, refused: { id: refusal } }
    setTyped((newest) => (newest?.value === value ? left : newest))
  }

  function change(value: Value): void {
    // Else another try could still land what stood here before.
    letGo()
    setTyped(typedOver(typed, value, held))
  }

  function putBack(): void {
    letGo()
    setTyped(undefined)
  }

  function commit(value = typed?.value): void {
    const next = value === undefined || value === typed?.value ? typed : typedOver(typed, value, held)
    if (next?.stage !== 'typed') return
    const nextDue = dueFor(next, saidField)
    if (nextDue === 'send') void send(next)
    else if (nextDue === 'ask') setTyped({ ...next, stage: 'asked' })
    else putBack()
  }

  // Only the person can say which of two texts stays, so they are asked before the field goes.
  useDraft(due === 'ask')
  const isUnsent = due === 'send'
  const sendNow = useEffectEvent(() => {
    if (typed && isUnsent) void send(typed)
  })
  useEffect(() => (isUnsent ? refusals.keepUnsent(() => sendNow()) : undefined), [refusals, isUnsent])
  useEffect(() => () => sendNow(), [])

  return {
    value: typed ? typed.value : held,
    change,
    commit,
    putBack,
    ...((refused || stage === 'asked') && {
      notLanded: {
        busy,
        hasMoved: stage === 'asked',
        tryAgain: () => void send(typed!, stage === 'asked'),
        putBack,
      },
    }),
  }
}
