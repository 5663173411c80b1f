/*
 * Links a cause across scopes, either to one that exists or to one written on the spot.
 * `linkChoices` supplies the candidates, and the two tabs fill separate state: `picked` with
 * `strength`, or `made`. Confirming builds the change with `linkKnown` or `linkNew` and hands it
 * to `commit`, whose outcome decides whether something gets selected and is returned to the
 * dialog.
 */
import { useState } from 'react'

import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { causeTemplate } from '#renderer/model/analysis/bodySections.ts'
import { liveCauses } from '#renderer/model/analysis/causes.ts'
import { causeLabel } from '#renderer/model/analysis/labels.ts'
import type { CauseStrength } from '#renderer/model/kinds/cause.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { causeCandidate, CausePicker } from '../dialogs/fields/CausePicker.tsx'
import { StrengthSelect } from '../dialogs/fields/StrengthSelect.tsx'
import { FormDialog } from '../dialogs/FormDialog.tsx'
import { useReader } from '../readers/readerContext.ts'
import { type AcrossRequest, linkChoices, linkKnown, linkNew } from './linkChoices.ts'
import { type LinkedDraft, LinkedCause } from './LinkedCause.tsx'

interface LinkDialogProps {
  readonly request: AcrossRequest
  readonly onSelect: (key: string) => void
  readonly onClose: () => void
}

/** Links causes of two scopes, of which the upper one keeps the link. */
export function LinkDialog({ request, onSelect, onClose }: LinkDialogProps) {
  const reader = useReader()
  const { makeId } = useParts().props
  const { t, here, work, commit, nameOf, nameOfScope } = reader
  const { mode, id, scope } = request
  const isOrg = mode === 'org'
  const choices = linkChoices(request, reader)
  // Serves twice: as the starting body of a new cause, and as the measure of whether that body was
  // changed.
  const template = causeTemplate(t)

  // Only `org` mode shows the tabs and starts with writing. The other mode has no switch, so it
  // stays on picking an existing cause.
  const [tab, setTab] = useState<'existing' | 'new'>(isOrg ? 'new' : 'existing')
  // Holds the `key` of a choice, not the id of its cause, because choices may come from different
  // scopes.
  const [picked, pick] = useState<string>()
  const [strength, setStrength] = useState<CauseStrength>('normal')
  const [made, make] = useState<LinkedDraft>(() => ({
    draft: { title: '', why: '', root: true, strength: 'normal', body: template },
    behind: [],
  }))
  const { draft, behind } = made
  const isNew = tab === 'new'
  const isBlank = draft.title.trim() === ''
  // The body starts out filled, so it counts as written only once it differs from the template. A
  // title of spaces alone does not count.
  const isWritten = !isBlank || draft.why.trim() !== '' || behind.length > 0 || draft.body !== template
  const name = nameOf(id, scope)

  function create() {
    // The id is made before the commit, so the same one can be selected afterwards without
    // searching for the new cause.
    const cause = makeId('ca')
    // Only the copy that is committed gets trimmed; the fields keep what was typed, so a commit
    // that fails leaves the draft as it was.
    const said = { ...draft, title: draft.title.trim(), why: draft.why.trim() }
    const landed = commit(linkNew({ id: cause, draft: said, behind }, request, reader))
    if (landed) onSelect(cause)
    return landed
  }

  function link() {
    // The choice is looked up again at the press. If the key is unset or no longer among the
    // choices, nothing is committed and the result is false.
    const choice = choices.find(({ key }) => key === picked)
    const landed = choice !== undefined && commit(linkKnown(choice, strength, request, reader))
    // The selection moves only in `org` mode; otherwise it stays where it was.
    if (landed && isOrg) onSelect(choice.key)
    return landed
  }

  // `problems` is 1 while the shown tab lacks its title or its pick, and 0 otherwise. `written`
  // looks at both tabs, since input on the hidden one is still held and would be lost on closing.
  return (
    <FormDialog
      size="l"
      title={
        isOrg
          ? t('observation.linkOrgTitle', { name, scope: nameOfScope(here) })
          : t('observation.linkLocalTitle', { name })
      }
      intro={
        isOrg
          ? t('observation.linkOrgIntro', { scope: nameOfScope(here), below: nameOfScope(scope ?? here) })
          : t('observation.linkLocalIntro')
      }
      written={picked !== undefined || isWritten}
      problems={Number(isNew ? isBlank : picked === undefined)}
      {...(!isNew && { problem: t('observation.linkPickMissing') })}
      submit={
        isNew
          ? { label: t('observation.linkAdd'), testId: 'link-create' }
          : {
              label: t('observation.linkConfirm'),
              reason: choices.length === 0 ? t('observation.linkNone') : undefined,
              testId: 'link-confirm',
            }
      }
      confirm={isNew ? create : link}
      onClose={onClose}
    >
      {(pressed, beginAgain) => (
        <>
          {isOrg && (
            <Segmented
              quiet
              label={t('observation.linkTabs')}
              value={tab}
              onChange={(next) => {
                setTab(next)
                beginAgain()
              }}
              options={[
                { value: 'new', label: t('observation.linkTabNew') },
                { value: 'existing', label: t('observation.linkTabExisting', { count: choices.length }) },
              ]}
            />
          )}
          {isNew ? (
            <LinkedCause
              value={made}
              onChange={make}
              explained={name}
              candidates={choices.map(({ cause }) => cause)}
              behind={liveCauses(work.causes)}
              problem={pressed && isBlank ? t('observation.causeTitleMissing') : undefined}
              onUse={(key) => {
                // The draft stays in `made`, so someone who returns to the first tab finds it
                // unchanged.
                pick(key)
                setTab('existing')
              }}
            />
          ) : (
            <>
              <CausePicker
                causes={choices.map(({ key, cause, scope: at }) => {
                  // The id is replaced by the choice's key so that what is picked can be compared
                  // with `picked`. A choice with a scope of its own also names that scope in
                  // brackets, which tells similar causes of different scopes apart.
                  const held = causeCandidate(cause)
                  return {
                    ...held,
                    id: key,
                    label:
                      at === undefined
                        ? held.label
                        : `${causeLabel(cause)} ${cause.title} (${nameOfScope(at)})`,
                  }
                })}
                value={picked}
                onPick={pick}
              />
              <StrengthSelect
                label={t('observation.causeStrength')}
                hint={t('observation.causeStrengthExample')}
                value={strength}
                onChange={setStrength}
              />
            </>
          )}
        </>
      )}
    </FormDialog>
  )
}
