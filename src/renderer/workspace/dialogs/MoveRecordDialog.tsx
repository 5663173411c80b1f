import { useState } from 'react'

import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Gesture, GesturePlan } from '#renderer/model/repositories/scopeGestures.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { plural } from '#shared/words/translate.ts'

import { useWorkspace } from '../workspaceParts.ts'

const WORDS = {
  link: { label: 'gesture.labelLink', what: 'gesture.whatLink' },
  promote: { label: 'gesture.labelPromote', what: 'gesture.whatPromote' },
  demote: { label: 'gesture.labelDemote', what: 'gesture.whatDemote' },
  transfer: { label: 'gesture.labelTransfer', what: 'gesture.whatTransfer' },
} as const satisfies Readonly<Record<Gesture, object>>

/** Asks to which scope the definition of an element goes, and before other scopes are written. */
export function MoveRecordDialog() {
  const { choice } = useWorkspace().gestures
  if (choice?.kind === 'choosing') return <ChooseMove key={choice.id} {...choice} />
  return choice && <ConfirmMove plan={choice.plan} />
}

function ChooseMove({ id, name }: { readonly id: string; readonly name: string }) {
  const { t } = useStrings()
  const { gestures } = useWorkspace()
  const nameOfScope = useScopeNames()
  const offers = gestures.offers(id)
  const [chosen, setChosen] = useState(offers[0])
  const [to, setTo] = useState('')
  const [keepStandIn, keep] = useState(true)
  // What was offered may have gone since.
  const gesture = offers.find((offer) => offer === chosen) ?? offers[0]
  const targets = gesture ? gestures.targets(gesture) : []
  const target = targets.find((path) => keyOf(path) === to)
  const isReady = gesture !== undefined && (gesture === 'link' || target !== undefined)

  function move(): void {
    if (!gesture || !isReady || gestures.busy) return
    void gestures.ask({
      gesture,
      id,
      ...(target !== undefined && { to: target }),
      ...(gesture === 'transfer' && { keepStandIn }),
    })
  }

  return (
    <Dialog
      open
      title={t('gesture.title', { name })}
      working={gestures.busy}
      onClose={gestures.close}
      onSubmit={move}
      actions={{
        cancel: { label: t('common.cancel'), onClick: gestures.close },
        outcome: {
          label: t(gesture === 'link' ? 'gesture.link' : 'gesture.go'),
          type: 'submit',
          reason: isReady ? undefined : t('gesture.chooseScope'),
          working: gestures.busy,
          'data-testid': 'gesture-go',
        },
      }}
    >
      <SelectField
        label={t('gesture.what')}
        hint={gesture && t(WORDS[gesture].what)}
        data-testid="gesture-kind"
        value={gesture ?? ''}
        options={offers.map((value) => ({ value, label: t(WORDS[value].label) }))}
        onChange={(next) => {
          setChosen(offers.find((offer) => offer === next))
          setTo('')
        }}
      />
      {targets.length > 0 && (
        <SelectField
          label={t('gesture.to')}
          data-testid="gesture-to"
          value={to}
          options={[
            { value: '', label: t('gesture.chooseScope') },
            ...targets.map((path) => ({ value: keyOf(path), label: nameOfScope(path) })),
          ]}
          onChange={setTo}
        />
      )}
      {gesture === 'transfer' && (
        <div>
          <span data-testid="gesture-keep">
            <Switch label={t('gesture.keepStandIn')} checked={keepStandIn} onChange={keep} />
          </span>
          <FieldText>{t('gesture.keepStandInHelp')}</FieldText>
        </div>
      )}
    </Dialog>
  )
}

/** The path of the organisation is empty, as is a field in which nothing was chosen. */
const keyOf = (path: string) => `/${path}`

function ConfirmMove({ plan }: { readonly plan: GesturePlan }) {
  const { t } = useStrings()
  const { gestures } = useWorkspace()
  const nameOfScope = useScopeNames()
  const scope = nameOfScope(plan.owner)
  const assignments = plan.writes.reduce((sum, write) => sum + (write.assignments?.length ?? 0), 0)
  const along = { one: 'gesture.confirmAssignmentsOne', other: 'gesture.confirmAssignmentsOther' } as const
  return (
    <ConfirmDialog
      open
      tone="primary"
      title={t('gesture.confirmTitle', { scope, name: plan.name })}
      body={[t('gesture.confirmBody', { scope }), assignments > 0 && plural(t, along, assignments)]
        .filter(Boolean)
        .join(' ')}
      cancelLabel={t('common.cancel')}
      confirmLabel={t('gesture.go')}
      confirmDisabled={gestures.busy}
      onCancel={gestures.close}
      onConfirm={() => void gestures.confirm()}
    />
  )
}
