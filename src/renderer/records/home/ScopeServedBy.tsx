import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { namesOfScopes } from '#renderer/records/scopeFields/namesOfScopes.ts'
import { ServedBy } from '#renderer/records/scopeFields/ServedBy.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { useScopesServed } from './useScopesServed.ts'

/** The units that look after a scope. */
export function ScopeServedBy({ path, isField }: { readonly path: string; readonly isField?: boolean }) {
  const { t } = useStrings()
  const { organisation } = useParts()
  const access = useScopesServed()
  const names = usePersonNames()
  return (
    <ServedBy
      scope={path}
      isField={isField === true}
      access={access}
      nameOfScope={namesOfScopes(organisation.tree, t)}
      personName={(person) => names.text(pickedPerson(person))}
    />
  )
}
