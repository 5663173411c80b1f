import { useMemo } from 'react'

import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { applicationNames } from '#renderer/model/treeIndex/applicationNames.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { useScopeNames } from './useScopeNames.ts'

/** How an element is called in a list: an application that shares its name says what tells it apart. */
export function useApplicationNames(): ReturnType<typeof applicationNames> {
  const { index } = useParts().tree
  const nameOfScope = useScopeNames()
  const people = usePersonNames()
  return useMemo(
    () => applicationNames(index, { nameOfScope, personName: (person) => people.text(pickedPerson(person)) }),
    [index, nameOfScope, people],
  )
}
