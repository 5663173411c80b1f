import './assignments.css'
import { useRef } from 'react'

import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { Tick } from '#renderer/kit/fields/Tick.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { PersonPicker } from '#renderer/records/people/PersonPicker.tsx'
import { useSaying } from '#renderer/records/people/useSaying.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { shareAfter } from './assignmentForm.ts'
import type { AssignFormState } from './useAssignForm.ts'

interface AssignFieldsProps {
  readonly assigning: AssignFormState
  /** Says when somebody would give more than all of their time. */
  readonly warnsOver?: boolean
}

/** Who holds which role, for how much of their time and on which days. */
export function AssignFields({ assigning, warnsOver = false }: AssignFieldsProps) {
  const { t, language } = useStrings()
  const { people } = useParts()
  const names = usePersonNames()
  const saying = useSaying()
  const share = useRef<HTMLDivElement>(null)
  const { form, set, held, unit, roles, others, day, isGone, meanwhile, loadOf } = assigning
  const roleName = [...roles, ...others].find(({ id }) => id === form.roleId)?.name ?? form.roleId
  const isException = others.some(({ id }) => id === form.roleId)
  const loadNote = (id: string) =>
    t('assign.load', { share: Math.round(loadOf(id) * 100), day: formatDay(day, language) })
  return (
    <>
      {isGone && (
        <p role="status" className="assign-said" data-tone="warning">
          {t('command.gone')}
        </p>
      )}
      <SelectField
        label={t('assign.role')}
        value={form.roleId}
        options={[
          ...roles.map(({ id, name }) => ({ value: id, label: name })),
          ...others.map(({ id, name }) => ({ value: id, label: t('assign.otherRole', { role: name }) })),
        ]}
        onChange={(roleId) => set({ roleId })}
      />
      {isException && <FieldText>{t('assign.exception', { role: roleName, unit: unit.name })}</FieldText>}
      {meanwhile.map(({ id, person }) => (
        <p key={id} role="status" className="assign-said" data-tone="warning">
          {t('assign.meanwhile', { person: names.text(person) })}
        </p>
      ))}
      <PersonPicker
        register={people}
        saying={saying}
        value={form.person}
        onChange={(person) => set({ person })}
        note={({ id }) => loadNote(id)}
      />
      {saying.said && (
        <p key={saying.said.key} role="status" className="assign-said" data-tone={saying.said.tone}>
          {saying.said.text}
        </p>
      )}
      {warnsOver && (
        <OverLoad assigning={assigning} onShare={() => share.current?.querySelector('input')?.focus()} />
      )}
      <div className="assign-terms">
        <div ref={share}>
          <TextField
            label={t('assign.share')}
            inputMode="numeric"
            value={form.share}
            onChange={(next) => set({ share: next })}
          />
        </div>
        <DateField label={t('assign.from')} value={form.from} onChange={(from) => set({ from })} />
        {held && (
          <DateField label={t('assign.until')} value={form.until} onChange={(until) => set({ until })} />
        )}
      </div>
      <Tick label={t('assign.acting')} checked={form.acting} onChange={(acting) => set({ acting })} />
    </>
  )
}

interface OverLoadProps extends Pick<AssignFieldsProps, 'assigning'> {
  /** The person wants to change the share. */
  readonly onShare: () => void
}

function OverLoad({ assigning: { form, loadOf }, onShare }: OverLoadProps) {
  const { t } = useStrings()
  const names = usePersonNames()
  const { person, share } = form
  const after = person === undefined ? undefined : shareAfter(loadOf(person), share)
  if (person === undefined || after === undefined) return null
  return (
    <p role="status" className="assign-said" data-tone="warning">
      {t('assign.over', { person: names.text(pickedPerson(person)), share: after })}{' '}
      <PanelLink onPress={onShare}>{t('assign.setShare')}</PanelLink>
    </p>
  )
}
