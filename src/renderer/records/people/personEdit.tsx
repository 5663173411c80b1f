import { type KeyboardEvent, useState } from 'react'

import { writeTyped } from '#renderer/kit/drafts/writeTyped.ts'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { lazyPart } from '#renderer/kit/lazy/lazyPart.tsx'
import type { DrawEditor, RowEditor } from '#renderer/kit/propertyRows/RowEditing.tsx'
import { focusLeaves } from '#renderer/kit/surfaces/focusLeaves.ts'
import { isPicked } from '#renderer/model/kinds/personReference.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import type { PersonRefFieldProps } from './PersonRefField.tsx'

const PersonRefField = lazyPart<PersonRefFieldProps>(
  () => import('./PersonRefField.tsx').then((part) => part.PersonRefField),
  { warm: true },
)

type Named = Pick<PersonRefFieldProps, 'label' | 'onChange' | 'value'>

/** The editor of a property row that names a person. It writes by itself, so the row takes nothing from it. */
export function personEdit(named: Named): DrawEditor {
  return ({ cancel, leave }) => <PersonEditor {...named} cancel={cancel} leave={leave} />
}

function PersonEditor({
  value,
  label,
  onChange,
  cancel,
  leave,
}: Named & Pick<RowEditor, 'cancel' | 'leave'>) {
  const names = usePersonNames()
  const [known, know] = useState(value)
  const close = (press: KeyboardEvent) => {
    claimKey(press)
    cancel()
  }
  return (
    // The list under the field would take the first Escape for itself.
    <div
      onKeyDownCapture={(press) => press.key === 'Escape' && close(press)}
      onKeyDown={(press) => press.key === 'Enter' && press.target instanceof HTMLInputElement && close(press)}
      onBlur={(blur) => focusLeaves(blur) && leave()}
    >
      <PersonRefField
        autoFocus
        variant="row"
        commit="blur"
        names={names}
        label={label}
        value={value}
        onChange={(next) => {
          know(next)
          writeTyped(!same(value, known), () => onChange(next))
          if (isPicked(next)) cancel()
        }}
      />
    </div>
  )
}
