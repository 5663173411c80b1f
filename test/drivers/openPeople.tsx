/*
 * Draws the page of people over repositories in memory and answers handles to look behind the
 * screen. People go into the register first, because the roles they hold and the work of the scope
 * refer to the ids it gives out. The scope is then written with commands, and an organisation
 * built from the same assignments gives the index that the page reads. The exported helpers read
 * and press the drawn page by role and name, as a person would.
 */
import { render, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'

import type { Command } from '#renderer/model/commands/command.ts'
import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import type { PersonPatch } from '#renderer/model/repositories/peopleRepository.ts'
import { landed } from '#renderer/model/repositories/scopeWork.ts'
import { watchRepositories } from '#renderer/model/repositories/watchRepositories.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { PeoplePage } from '#renderer/pages/people/PeoplePage.tsx'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { type PeopleRegisterInput, usePeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import type { Place } from '#shared/places/place.ts'

import { AppAround, type Heard, scopeNamed } from './frameDriver.tsx'
import { holds, organisationOf } from './organisationOf.ts'

interface Said extends Pick<PersonPatch, 'email' | 'kind'> {
  /** The roles that the person holds in the one unit there is. */
  readonly holds?: readonly (Partial<Assignment> & { readonly role: string })[]
  /**
   * Handed to the register once everybody has been added; without it the person does not leave.
   */
  readonly leftOn?: string
}

interface Opened {
  /** By name. */
  readonly people?: { readonly [name: string]: Said }
  /** What the scope “sales” holds besides, given the ids by name. */
  readonly work?: (ids: ReadonlyMap<string, string>) => readonly Command[]
  /**
   * Laid over the page of people in the scope with the empty path. It is given the ids because
   * they exist only after the register has made them.
   */
  readonly place?: (ids: ReadonlyMap<string, string>) => Partial<Place>
  readonly register?: Partial<PeopleRegisterInput>
}

const UNIT = 'desk'

/** The page of people over a register and a scope that are really kept, in memory. */
export async function openPeople({ people = {}, work, place, register }: Opened = {}) {
  const repositories = memoryRepositories()
  const ids = new Map<string, string>()
  // One after the other, so that the register takes them in the order of the entries.
  for (const [name, { email, kind }] of Object.entries(people)) {
    const person = { name, ...(email && { email }), ...(kind && { kind }) }
    ids.set(name, landed(await repositories.people.add(person)).person.id)
  }
  const said = Object.entries(people)
  // The field `holds` is called `held` here, because the imported function of that name makes each
  // assignment. A person without roles adds nothing to the list.
  const assignments = said.flatMap(([name, { holds: held = [] }]) =>
    held.map(({ role, ...more }) => holds(ids.get(name)!, role, UNIT, more)),
  )
  for (const [name, { leftOn }] of said) {
    if (leftOn) landed(await repositories.people.leave(ids.get(name)!, leftOn))
  }
  // Made first, because the change below writes into it.
  await ensureScope(repositories.scopes, 'sales', { name: 'Sales' })
  const adds = assignments.map((assignment): Command => ({ type: 'assignment.add', assignment }))
  // The assignments come before the commands of `work`, which may therefore build on them.
  await changeScope(repositories.scopes, 'sales', () => [...adds, ...(work?.(ids) ?? [])])

  // Roles become keys of an object, so one that two people hold is there once.
  const roles = Object.fromEntries(assignments.map(({ roleId }) => [roleId, {}]))
  const { units, ...organisation } = organisationOf({ units: { [UNIT]: {} }, roles, assignments })
  // Put together here and not read back from the store, so what `work` adds is in the scope but
  // not in the index.
  const model = { elements: units, relations: [], ...organisation } as unknown as StoredModel
  const heard: Heard = { places: [], commands: [] }
  const at = { scope: '', page: 'people', ...place?.(ids) }

  const ignore = () => {}
  const refused = writeRefusals(ignore, ignore)
  const watched = watchRepositories(repositories, refused)

  function Page() {
    // Kept in state, so that the index stays the same object however often the page is drawn.
    const [index] = useState(() => indexScopes([{ path: 'sales', model }]))
    const today = () => '2026-06-15'
    // `register` comes last, so a test can replace any of these, such as today or readOnly.
    const given = { repositories: watched, index, readOnly: false, today, failed() {}, ...register }
    const people = usePeopleRegister(given)
    const parts = { people, refusals: refused, tree: { index } } as unknown as Partial<ShellParts>
    const scopes = [scopeNamed('', 'Acme'), scopeNamed('sales', 'Sales')]
    return (
      <AppAround options={{ scopes, parts, frame: { place: at } }} heard={heard}>
        <PeoplePage />
      </AppAround>
    )
  }
  render(<Page />)
  return {
    heard,
    ids,
    repositories,
    /** The writes that wait for another try. */
    refused,
    /** The register as it is kept, by name or code. */
    async kept() {
      const { people: entries } = await repositories.people.list()
      return entries
    },
  }
}

/** The names in the list, as far as a text begins with them. */
export async function listedPeople(): Promise<readonly (string | null)[]> {
  // The first row holds the column headings and is dropped.
  const [, ...rows] = await screen.findAllByRole('row')
  return rows.map((row) => within(row).getAllByRole('gridcell')[0]!.textContent)
}

export const press = async (name: RegExp | string) =>
  userEvent.click(await screen.findByRole('button', { name }))

/**
 * The item is looked for only after More was pressed, and findByRole waits until the menu has
 * drawn it.
 */
export async function choose(item: RegExp | string): Promise<void> {
  await press('More')
  await userEvent.click(await screen.findByRole('menuitem', { name: item }))
}
