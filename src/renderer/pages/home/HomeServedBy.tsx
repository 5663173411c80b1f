import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { namesOfScopes } from '#renderer/records/scopeFields/namesOfScopes.ts'
import { ServedBy } from '#renderer/records/scopeFields/ServedBy.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { useHome } from './homeContext.ts'
import { useHomeServedBy } from './useHomeServedBy.ts'

/** The units that look after the scope of the home. */
export function HomeServedBy() {
  const { t } = useStrings()
  const { organisation } = useParts()
  const { path } = useHome()
  const access = useHomeServedBy()
  const names = usePersonNames()
  return (
    <ServedBy
      scope={path}
      access={access}
      scopeName={namesOfScopes(organisation.tree, t)}
      personName={(person) => names.text(pickedPerson(person))}
    />
  )
}
