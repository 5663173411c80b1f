import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { ServedBy } from '#renderer/records/scopeFields/ServedBy.tsx'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { useScopesServed } from './useScopesServed.ts'

/** The units that look after a scope. */
export function ScopeServedBy({ path, isField }: { readonly path: string; readonly isField?: boolean }) {
  const access = useScopesServed()
  const names = usePersonNames()
  return (
    <ServedBy
      scope={path}
      isField={isField === true}
      access={access}
      nameOfScope={useScopeNames()}
      personName={(person) => names.text(pickedPerson(person))}
    />
  )
}
