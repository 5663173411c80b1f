import { FieldLabel } from '#renderer/kit/fields/FieldLabel.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PickerMany } from '#renderer/kit/picker/PickerMany.tsx'
import type { PrincipleGroup } from '#renderer/model/kinds/principle.ts'
import type { PrincipleDraft } from '#renderer/model/principles/principleDraft.ts'

interface GroupPickerProps {
  /** Of the scope. */
  readonly groups: readonly PrincipleGroup[]
  readonly draft: Pick<PrincipleDraft, 'groups' | 'newGroups'>
  readonly onChange: (draft: Partial<PrincipleDraft>) => void
}

/** Files a principle under groups, also under such as are still to be made. */
export function GroupPicker({ groups, draft, onChange }: GroupPickerProps) {
  const { t } = useStrings()
  const { groups: filed, newGroups } = draft
  const options = groups.map(({ id, name }) => ({ id, label: name }))
  const create = (typed: string) => {
    const isTyped = (name: string) => name.toLowerCase() === typed.toLowerCase()
    const held = groups.find(({ name }) => isTyped(name))
    if (held) onChange({ groups: [...new Set([...filed, held.id])] })
    else if (!newGroups.some(isTyped)) onChange({ newGroups: [...newGroups, typed] })
  }
  return (
    <div>
      <FieldLabel>{t('principles.groupsField')}</FieldLabel>
      <PickerMany
        posture="popup"
        autoFocus={false}
        label={t('principles.groupsField')}
        options={options}
        chosen={[
          ...options.filter(({ id }) => filed.includes(id)),
          ...newGroups.map((name) => ({ id: name, label: name })),
        ]}
        onAdd={(id) => onChange({ groups: [...filed, id] })}
        onCreate={create}
        createLabel={(name) => t('principles.newGroupOption', { name })}
        onRemove={(id) =>
          onChange({
            groups: filed.filter((group) => group !== id),
            newGroups: newGroups.filter((name) => name !== id),
          })
        }
      />
      <FieldText>{t('principles.groupsHelp')}</FieldText>
    </div>
  )
}
