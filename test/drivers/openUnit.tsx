/*
 * Draws the section of one unit inside an open workspace and gives it people to name. openUnit
 * makes a register from the persons that the model's assignments point to, and WithPeople puts it
 * where the section looks for people and their names. The model and the remaining options go on to
 * openWorkspace, whose handles come back to the test.
 */
import { type ReactNode, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { personNames } from '#renderer/model/people/personNames.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { PartsContext, useParts } from '#renderer/shell/parts/useParts.ts'
import { PersonNamesProvider } from '#renderer/shell/people/PersonNamesProvider.tsx'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'
import { UnitSectionHost } from '#renderer/workspace/ownership/UnitSectionHost.tsx'

import { openWorkspace, type WorkspaceOptions } from './openWorkspace.tsx'

interface UnitOptions extends Omit<WorkspaceOptions, 'children'> {
  /** What the person may do with people beside what the scope allows. */
  readonly register?: Partial<PeopleRegister>
}

/** The section of a unit of the scope "sales", with a register of people who are called by their ids. */
export async function openUnit(
  unitId: string,
  model: Partial<StoredModel>,
  { register, ...options }: UnitOptions = {},
) {
  // A set, because one person may be in several assignments.
  const ids = new Set((model.assignments ?? []).map(({ person }) => person.person))
  const people = ['ada', 'bob', ...ids].map((id) => person(id))
  // `register` comes last, so it can set a readOnly of its own, apart from that of the scope.
  const given = { people, distinct: [], readOnly: options.readOnly ?? false, ...register }
  const children = (
    <WithPeople register={given as unknown as PeopleRegister}>
      <Shown unitId={unitId} readOnly={options.readOnly ?? false} />
    </WithPeople>
  )
  return openWorkspace(model, { ...options, children })
}

const person = (id: string): RegisterEntry => ({
  id,
  name: id,
  pseudonym: id,
  kind: 'internal',
  state: 'active',
})

/**
 * Has to be drawn inside the parts of the app, since it copies them and replaces only the people.
 */
export function WithPeople({
  register,
  children,
}: {
  readonly register: PeopleRegister
  readonly children: ReactNode
}) {
  const { t } = useStrings()
  const parts = useParts()
  // Made again only when the register or `t` changes, so a plain redraw hands on the same names.
  const names = useMemo(() => personNames(register, t), [register, t])
  return (
    <PartsContext value={{ ...parts, people: register }}>
      <PersonNamesProvider names={names}>{children}</PersonNamesProvider>
    </PartsContext>
  )
}

function Shown({ unitId, readOnly }: { readonly unitId: string; readonly readOnly: boolean }) {
  // Looked up on every drawing, so the section follows the session; an id that is not in the model
  // draws nothing.
  const element = useScopeSession().model.elements.find(({ id }) => id === unitId)
  return element && <UnitSectionHost element={element} readOnly={readOnly} />
}
