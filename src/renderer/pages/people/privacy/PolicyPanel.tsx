import { type FormEvent, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { DialogChoices } from '#renderer/kit/dialogs/DialogChoices.tsx'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { StepLadder } from '#renderer/kit/recordPage/StepLadder.tsx'
import {
  AGENT_SEES,
  dueOn,
  type NamesPolicy,
  UNREAD_POLICY,
} from '#renderer/model/repositories/namesPolicy.ts'
import { mayDo } from '#renderer/records/people/personRights.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { messageFor, ShellError } from '#shared/words/shellError.ts'
import { plural } from '#shared/words/translate.ts'

import { usePeoplePage } from '../peoplePage.ts'

/** How long names are kept, and what agents are told of anybody. */
export function PolicyPanel() {
  const { t } = useStrings()
  const { people: register } = useParts()
  const { policy, policyFailure } = register
  if (!policy) return <PageState state="loading" />
  // What is saved over it would take the place of all that stands there.
  if (policy === UNREAD_POLICY) {
    const why = policyFailure instanceof ShellError ? messageFor(policyFailure, t) : undefined
    return <PageState state="unreadable" body={why} onRetry={() => void register.refresh()} />
  }
  return (
    <div className="people-policy-page">
      <Section title={t('people.policy')} data-guide="people.policy">
        <div className="people-policy">
          {mayDo(register, 'policy') ? (
            // What is typed outlives all changes to the register but one of the policy itself.
            <PolicyForm key={JSON.stringify(policy)} policy={policy} />
          ) : (
            <PolicyRead policy={policy} />
          )}
          <FieldText>{t('people.policyNote')}</FieldText>
        </div>
      </Section>
    </div>
  )
}

const SEES_OPTION = {
  names: 'people.agentsNamesOption',
  pseudonyms: 'people.agentsPseudonymsOption',
} as const satisfies Readonly<Record<NamesPolicy['agentsSee'], string>>

const SEES_LABEL = {
  names: 'people.agentsNames',
  pseudonyms: 'people.agentsPseudonyms',
} as const satisfies Readonly<Record<NamesPolicy['agentsSee'], string>>

function PolicyForm({ policy }: { readonly policy: NamesPolicy }) {
  const { t } = useStrings()
  const { people: register } = useParts()
  const { saying } = usePeoplePage()
  const [keep, setKeep] = useState(String(policy.keepNameDays))
  const [remove, setRemove] = useState(String(policy.removeAfterDays))
  const [agentsSee, setAgentsSee] = useState(policy.agentsSee)
  const [forgets, setForgets] = useState(0)

  const keepNameDays = countOfDays(keep)
  const removeAfterDays = countOfDays(remove)
  const change: Partial<NamesPolicy> = {
    ...(keepNameDays !== undefined && keepNameDays !== policy.keepNameDays && { keepNameDays }),
    ...(removeAfterDays !== undefined && removeAfterDays !== policy.removeAfterDays && { removeAfterDays }),
    ...(agentsSee !== policy.agentsSee && { agentsSee }),
  }
  const isValid = keepNameDays !== undefined && removeAfterDays !== undefined
  const isChanged = Object.keys(change).length > 0
  useDraft(isChanged || !isValid)

  const write = () => {
    setForgets(0)
    void saying.run(register.setPolicy(change), () => t('people.policySaved'))
  }
  function save(submission: FormEvent) {
    submission.preventDefault()
    if (!isChanged || !isValid) return
    const due = dueOn(register.people ?? [], { ...policy, ...change }, register.today).forget.length
    const isShorter = (change.keepNameDays ?? policy.keepNameDays) < policy.keepNameDays
    if (isShorter && due > 0) setForgets(due)
    else write()
  }

  const dayField = (label: string, value: string, onChange: (text: string) => void) => (
    <TextField
      label={`${t(label)} (${t('people.days')})`}
      value={value}
      inputMode="numeric"
      error={countOfDays(value) === undefined && t('people.badDays')}
      onChange={onChange}
    />
  )
  return (
    <>
      <form noValidate className="people-policy" onSubmit={save}>
        {dayField('people.keepName', keep, setKeep)}
        {dayField('people.removeAfter', remove, setRemove)}
        <PolicySteps
          keep={keepNameDays ?? policy.keepNameDays}
          remove={removeAfterDays ?? policy.removeAfterDays}
        />
        <div className="people-policy__sees">
          <strong>{t('people.agentsSee')}</strong>
          <DialogChoices
            label={t('people.agentsSee')}
            value={agentsSee}
            options={AGENT_SEES.map((value) => ({ value, label: t(SEES_OPTION[value]) }))}
            onChange={setAgentsSee}
          />
        </div>
        <Button type="submit" variant="primary" disabled={!isChanged || !isValid}>
          {t('common.save')}
        </Button>
      </form>
      <ConfirmDialog
        open={forgets > 0}
        title={t('people.policyForgetsTitle')}
        body={plural(t, { one: 'people.policyForgetsOne', other: 'people.policyForgetsOther' }, forgets)}
        cancelLabel={t('common.cancel')}
        confirmLabel={t('people.policyForgetsSave')}
        onCancel={() => setForgets(0)}
        onConfirm={write}
      />
    </>
  )
}

function PolicyRead({ policy }: { readonly policy: NamesPolicy }) {
  const { t } = useStrings()
  const { keepNameDays, removeAfterDays, agentsSee } = policy
  return (
    <>
      <p>
        {t('people.policyRead', { keep: daysText(keepNameDays, t), remove: daysText(removeAfterDays, t) })}
      </p>
      <PolicySteps keep={keepNameDays} remove={removeAfterDays} />
      <p>{t('people.agentsSeeRead', { sees: t(SEES_LABEL[agentsSee]) })}</p>
    </>
  )
}

function PolicySteps({ keep, remove }: { readonly keep: number; readonly remove: number }) {
  const { t } = useStrings()
  const plus = (days: number) => t('people.stepPlus', { days: daysText(days, t) })
  return (
    <StepLadder
      label={t('people.leavingSteps')}
      steps={[
        { id: 'left', label: `${t('people.stepLeft')} · ${t('people.stepLastDay')}`, state: 'todo' },
        { id: 'forgotten', label: `${t('people.stepForgotten')} · ${plus(keep)}`, state: 'todo' },
        { id: 'removed', label: `${t('people.stepRemoved')} · ${plus(remove)}`, state: 'todo' },
      ]}
    />
  )
}

function daysText(count: number, t: Translate): string {
  return plural(t, { one: 'people.daysOne', other: 'people.daysOther' }, count)
}

/** Nothing for a text that is no whole number of days. */
function countOfDays(text: string): number | undefined {
  const count = Number(text.trim() || Number.NaN)
  return Number.isSafeInteger(count) && count >= 0 ? count : undefined
}
