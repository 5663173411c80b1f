import { useEffect, useEffectEvent, useState } from 'react'

import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { fieldOver } from '#renderer/model/allCommands/fieldOver.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import type { SettingsPatch } from '#renderer/shell/parts/scopeSettings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useIsOpen } from '#renderer/shell/places/useIsOpen.ts'

import { useSettings } from './settingsContext.ts'

export interface FieldGiven<Value> {
  readonly field: keyof SettingsPatch
  /** As the scope says it. */
  readonly held: Value
  /** What is to be written. */
  readonly said?: (value: Value) => unknown
  /** Names the change where it can be taken back. */
  readonly undo: string
}

type Typed<Value> = {
  readonly value: Value
  readonly refused?: { readonly id: number | undefined }
} & (
  | {
      /** It is asked about where others have written something else there: the person says which of both stays. */
      readonly stage: 'asked' | 'typed'
      /** What was held as the typing began. While something that was sent is still on its way, that may be either. */
      readonly known: readonly Value[]
    }
  | {
      readonly stage: 'sent'
      /** Held as it was sent: once that has changed, the field shows what is held. */
      readonly over: Value
    }
)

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
  const { write } = useSettings()
  const { refusals, services } = useParts()
  const [typed, setTyped] = useState<Typed<Value>>()
  const [busy, setBusy] = useState(false)
  const isOpen = useIsOpen()
  const { refused, stage } = typed ?? {}
  const differs = (value: Value, other: Value) => !same(said(value), said(other))
  const meetsTheirs = (before: Value, mine: Value) =>
    !fieldOver(field, { before: said(before), mine: said(mine), theirs: said(held) }).agree
  /** What the person is still at. */
  const begun = typed?.stage === 'sent' ? undefined : typed
  const hasMoved = begun?.known.every((each) => meetsTheirs(each, begun.value)) === true
  if (typed?.stage === 'sent' && !refused && !busy && differs(typed.over, held)) setTyped(undefined)

  function letGo(): void {
    if (refused?.id !== undefined) refusals.forget(refused.id)
  }

  async function send(value: Value, keepsOwn = false): Promise<void> {
    const saw = begun?.known[0] ?? held
    // Letting go of a refusal puts the field back, so it comes first.
    letGo()
    setTyped({ stage: 'sent', value, over: held })
    setBusy(true)
    const seen = { saw: { [field]: said(saw) }, keepsOwn }
    const answer = await write({ [field]: said(value) }, { undo, ...seen })
    setBusy(false)
    if (answer.ok) return
    const { isPassed, refusal } = answer
    if (isPassed && !isOpen()) services.toasts.notify(t('settings.passed', { what: undo }), 'warning')
    setTyped((now) => {
      if (now?.value !== value) return now
      return isPassed ? { stage: 'asked', value, known: [saw] } : { ...now, refused: { id: refusal } }
    })
  }

  function putBack(): void {
    letGo()
    setTyped(undefined)
  }

  function commit(value = typed?.value): void {
    if (value === undefined || (stage !== 'typed' && value === typed?.value)) return
    if (!differs(value, held)) putBack()
    else if (begun && hasMoved) setTyped({ ...begun, stage: 'asked', value })
    else void send(value)
  }

  function known(): readonly Value[] {
    if (!typed || refused) return [held]
    // What was sent is on its way to being held.
    return typed.stage === 'sent' ? [typed.value, held] : typed.known
  }

  const isTyped = begun !== undefined && differs(begun.value, held)
  // Only the person can say which of two texts stays, so they are asked before the field goes.
  const isAsked = isTyped && (hasMoved || stage === 'asked')
  useDraft(isAsked)
  const unsent = isTyped && !isAsked
  const sendNow = useEffectEvent(() => {
    if (unsent) void send(begun.value)
  })
  useEffect(() => (unsent ? refusals.holdUnsent(() => sendNow()) : undefined), [refusals, unsent])
  useEffect(() => () => sendNow(), [])

  // The frame lists the same refusal, and may end it first.
  const refusal = refused?.id
  useEffect(() => {
    if (refusal === undefined) return undefined
    const drop = (ended: boolean) => ended && setTyped(undefined)
    const stops = [
      refusals.watchPutBack((ids) => drop(ids.includes(refusal))),
      refusals.watchLanded((landed) => drop(landed.some(({ id }) => id === refusal))),
    ]
    return () => stops.forEach((stop) => stop())
  }, [refusals, refusal])

  return {
    value: typed ? typed.value : held,
    change: (value) => setTyped({ stage: 'typed', value, known: known(), ...(refused && { refused }) }),
    commit,
    putBack,
    ...((refused || stage === 'asked') && {
      notLanded: {
        busy,
        hasMoved: !refused,
        tryAgain: () => void send(typed!.value, stage === 'asked'),
        putBack,
      },
    }),
  }
}
