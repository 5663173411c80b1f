import { createContext, type ReactNode, use, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { type PersonNames, personNames } from '#renderer/model/people/personNames.ts'

import type { PeopleRegister } from './usePeopleRegister.ts'

type Names = PersonNames<PeopleRegister>

const PersonNamesContext = createContext<Names | undefined>(undefined)

interface PersonNamesProviderProps {
  /** Made over the open register, and anew with every reading of it. */
  readonly names: Names
  readonly children: ReactNode
}

export function PersonNamesProvider({ names, children }: PersonNamesProviderProps) {
  return <PersonNamesContext value={names}>{children}</PersonNamesContext>
}

/** How a screen words the people that records name. Without a register only plain names can be said. */
export function usePersonNames(): Names {
  const { t } = useStrings()
  const given = use(PersonNamesContext)
  const plain = useMemo(() => personNames<PeopleRegister>(undefined, t), [t])
  return given ?? plain
}
