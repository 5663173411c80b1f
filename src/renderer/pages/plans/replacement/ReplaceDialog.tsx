import './replaceDialog.css'
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { DialogChoices } from '#renderer/kit/dialogs/DialogChoices.tsx'
import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { Select } from '#renderer/kit/fields/Select.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import type { Element } from '#renderer/model/kinds/element.ts'
import { useApplicationNames } from '#renderer/records/scopeFields/useApplicationNames.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePlanWrites } from '../usePlanWrites.ts'
import {
  lifecyclesHold,
  type ReplacementDraft,
  retirableWith,
  runsBackwards,
  seedOf,
  successorsFor,
} from './replacementDraft.ts'

export interface ReplaceDialogProps {
  readonly elementId: string
  readonly onClose: () => void
}

interface PartProps {
  readonly subject: Pick<Element, 'id' | 'name'>
  readonly draft: ReplacementDraft
  readonly onChange: (part: Partial<ReplacementDraft>) => void
}

/** Plans another application in place of one, from the first day that both run to the day on which the old one goes. */
export function ReplaceDialog({ elementId, onClose }: ReplaceDialogProps) {
  const { elements } = useScopeSession().model
  const subject = elements.find(({ id }) => id === elementId)
  return subject && <Replacing key={elementId} subject={subject} onClose={onClose} />
}

function Replacing({ subject, onClose }: Pick<PartProps, 'subject'> & Pick<ReplaceDialogProps, 'onClose'>) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { replace } = usePlanWrites()
  const { elements } = useScopeSession().model
  const { id, name } = subject
  const [draft, setDraft] = useState<ReplacementDraft>(() => ({
    arrives: 'new',
    name: t('replace.newName', { name }),
    existing: '',
    shape: 'goes',
    also: [],
    shadowFrom: '',
    cutover: '',
  }))
  const change = (part: Partial<ReplacementDraft>) => setDraft((held) => ({ ...held, ...part }))
  const seed = seedOf(id, draft)
  const refusal = seed && !lifecyclesHold(elements, seed) ? t('command.datesOutOfOrder') : undefined
  const parts = { subject, draft, onChange: change }
  function start() {
    const plan = seed && !refusal ? replace(seed) : undefined
    if (plan === undefined) return
    moves.go({ page: 'plan', id: plan }, { over: true })
    onClose()
  }
  return (
    <WritingDialog
      size="m"
      steady
      title={t('replace.title', { name })}
      onClose={onClose}
      onSubmit={start}
      outcome={{ label: t('replace.start'), type: 'submit', disabled: !seed, reason: refusal }}
      data-guide="replace"
    >
      <Arrives {...parts} />
      <Section title={t('replace.shape')}>
        <DialogChoices
          label={t('replace.shape')}
          value={draft.shape}
          options={[
            { value: 'goes', label: t('replace.goes', { name }) },
            { value: 'stays', label: t('replace.stays', { name }) },
          ]}
          onChange={(shape) => change({ shape })}
        />
      </Section>
      <AlsoRetiring {...parts} />
      <div className="replace__days">
        <DateField
          label={t('replace.shadowFrom')}
          value={draft.shadowFrom}
          onChange={(shadowFrom) => change({ shadowFrom })}
        />
        <DateField
          label={t('replace.cutover')}
          value={draft.cutover}
          error={runsBackwards(draft) && t('command.datesOutOfOrder')}
          onChange={(cutover) => change({ cutover })}
        />
      </div>
      <p className="replace__help">{t('replace.help')}</p>
    </WritingDialog>
  )
}

function Arrives({ subject, draft, onChange }: PartProps) {
  const { t } = useStrings()
  const { elements } = useScopeSession().model
  const optionOf = useOptionOf()
  const { arrives, existing, name } = draft
  return (
    <Section title={t('replace.arrives')}>
      <div className="replace__arrives">
        <DialogChoices
          label={t('replace.arrives')}
          value={arrives}
          options={[
            { value: 'new', label: t('replace.newApplication') },
            { value: 'existing', label: t('replace.existing') },
          ]}
          onChange={(next) => onChange({ arrives: next })}
        />
        {arrives === 'new' ? (
          <TextField
            autoFocus
            label={t('common.name')}
            value={name}
            onChange={(next) => onChange({ name: next })}
          />
        ) : (
          <SelectField
            label={t('replace.which')}
            value={existing}
            options={successorsFor(elements, subject.id, draft).map(optionOf)}
            onChange={(id) => onChange({ existing: id })}
          />
        )}
      </div>
    </Section>
  )
}

function AlsoRetiring({ subject, draft, onChange }: PartProps) {
  const { t } = useStrings()
  const { elements } = useScopeSession().model
  const optionOf = useOptionOf()
  const [adding, setAdding] = useState('')
  const { also } = draft
  const offered = retirableWith(elements, subject.id, draft)
  const chosen = offered.some(({ id }) => id === adding) ? adding : ''
  return (
    <Section title={t('replace.also')}>
      <ul className="replace__also">
        {also.map((id) => (
          <li key={id}>
            {elements.find((element) => element.id === id)?.name ?? id}
            <Button
              variant="quiet"
              size="small"
              onClick={() => onChange({ also: also.filter((each) => each !== id) })}
            >
              {t('plan.remove')}
            </Button>
          </li>
        ))}
      </ul>
      {offered.length > 0 && (
        <div className="replace__add">
          <Select
            aria-label={t('replace.alsoField')}
            value={chosen}
            options={[{ value: '', label: t('plan.addApplication') }, ...offered.map(optionOf)]}
            onChange={setAdding}
          />
          <Button
            disabled={chosen === ''}
            onClick={() => {
              onChange({ also: [...also, chosen] })
              setAdding('')
            }}
          >
            {t('plan.add')}
          </Button>
        </div>
      )}
    </Section>
  )
}

function useOptionOf() {
  const nameInList = useApplicationNames()
  return (element: Element) => ({ value: element.id, label: nameInList(element) })
}
