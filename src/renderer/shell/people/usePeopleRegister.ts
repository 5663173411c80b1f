import { useCallback, useEffect, useMemo, useRef, useState } from 'react'

import { same } from '#renderer/model/lists/sameData.ts'
import { holdsAllIn, managedReach } from '#renderer/model/people/managedReach.ts'
import { idsFor, registerOf, resolvePerson } from '#renderer/model/people/registerEntry.ts'
import { applyPolicy } from '#renderer/model/repositories/applyPolicy.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import type { EachScope, OpenScope } from '#renderer/model/repositories/stepsForEachScope.ts'
import { mentionsIn } from '#renderer/model/treeIndex/mentionsIn.ts'
import { heldAssignments, reportingOf } from '#renderer/model/treeIndex/personInOrganisation.ts'
import { everyModel, pointsAtPerson, type ScopeModel } from '#renderer/model/treeIndex/pointsAtPerson.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { given } from '#shared/given.ts'

import type { Failed } from '../parts/useShellServices.ts'
import { useLatest } from '../places/useLatest.ts'
import type { SourcePeople } from '../sources/providerParts.ts'
import { useToday } from '../window/useToday.ts'
import { registerOperations } from './registerOperations.ts'
import { readRegister, RegisterReader, type RegisterRead } from './registerReader.ts'

export interface PeopleRegisterInput {
  readonly repositories: Repositories
  /** What the source says of people beyond its register. */
  readonly source?: SourcePeople | undefined
  /** Absent until the tree is read. */
  readonly index?: TreeIndex | undefined
  readonly readOnly: boolean
  /** Whatever scope is open by the time that a change reaches the scopes. */
  openScope?(): OpenScope | undefined
  today(): string
  readonly failed: Failed
  onTreeChanged?(): void
  readText?(file: File): Promise<string>
  copyText?(text: string): Promise<void>
}

export type PeopleRegister = ReturnType<typeof usePeopleRegister>

/** The register of people as screens read and change it. */
export function usePeopleRegister(input: PeopleRegisterInput) {
  const { source, index, readOnly, readText, copyText } = input
  const latest = useLatest(input)
  const today = useToday(input.today)
  const { read, refresh, readAfter, current } = useRegisterReading(input)
  const operations = useMemo(
    () =>
      registerOperations(() => reachedFrom(latest.current), {
        refresh,
        readAfter,
        today: () => latest.current.today(),
      }),
    [latest, refresh, readAfter],
  )
  useNamesPolicy(input, today, refresh)

  const people = read?.people
  const manages = useMemo(() => {
    if (!source?.managingRight || read?.me === undefined || !people || !index) return undefined
    const register = registerOf(people)
    const canonical = (id: string) => resolvePerson(id, register)?.id ?? id
    const organisation = index.organisation()
    const reach = managedReach(organisation, read.me, today, canonical)
    if (!reach) return undefined
    const both = (one: string, other: string) =>
      holdsAllIn(organisation, reach, [one, other], today, canonical)
    return { reach, both }
  }, [source, read, people, index, today])

  const found = useFindings(input, today, current)
  const isReadOnly = readOnly && !manages
  const agent = useMemo(
    () => ({
      read: () => readRegister(latest.current.repositories, latest.current.source),
      add: operations.add,
      ...operations.byAgent,
      today: () => latest.current.today(),
      readOnly: () => isReadOnly,
      ...given({ recorder: source?.recorder }),
    }),
    [latest, operations, isReadOnly, source],
  )

  return useMemo(() => {
    const { byAgent: _byAgent, ...changes } = operations
    const { account, may, withheld, held, linked, managingRight, me } = source ?? {}
    return {
      ...read,
      distinct: read?.distinct ?? [],
      /** The source says who uses the app, so nobody chooses it. */
      meSaid: me !== undefined,
      readOnly: isReadOnly,
      today,
      /** The people of the latest reading, also between two renderings. */
      current,
      refresh,
      ...changes,
      ...found,
      agent,
      ...given({
        account,
        may,
        withheld,
        held,
        linked,
        managingRight,
        recorder: source?.recorder,
        manages: manages?.reach,
        /** Whether both people are among those whom the person manages. */
        managesBoth: manages?.both,
        readText,
        copyText,
      }),
    }
  }, [
    read,
    operations,
    source,
    isReadOnly,
    today,
    current,
    refresh,
    found,
    agent,
    manages,
    readText,
    copyText,
  ])
}

function reachedFrom({ openScope, ...input }: PeopleRegisterInput) {
  return { ...input, openScope: openScope?.() } satisfies EachScope
}

function useRegisterReading(input: PeopleRegisterInput) {
  const { repositories, source } = input
  const [held, setHeld] = useState<{ readonly of: Repositories; readonly read: RegisterRead }>()
  const latest = useLatest(input)
  const reader = useRef<RegisterReader>(undefined)
  const people = useRef<RegisterRead['people']>(undefined)

  useEffect(() => {
    const made = new RegisterReader(() => readRegister(repositories, latest.current.source), {
      read(read) {
        people.current = read.people
        setHeld((held) => {
          // A source may say more of people than the register does, and that may have changed.
          const isAsBefore = !latest.current.source && held?.of === repositories && same(held.read, read)
          return isAsBefore ? held : { of: repositories, read }
        })
      },
      failed: (cause) => latest.current.failed('people.read', cause),
    })
    reader.current = made
    void made.read()
    return () => {
      made.close()
      people.current = undefined
    }
  }, [repositories, latest])

  const refresh = useCallback(async () => reader.current?.read(), [])
  const readAfter = useCallback(
    async (work: () => Promise<void>) => (reader.current ? reader.current.readAfter(work) : work()),
    [],
  )
  useEffect(() => {
    if (source?.changes) return source.changes(() => reader.current?.announced())
    // Another window may have forgotten somebody, who must not sign here by that name again.
    const back = () => void refresh()
    window.addEventListener('focus', back)
    return () => window.removeEventListener('focus', back)
  }, [source, refresh])
  return {
    read: held?.of === repositories ? held.read : undefined,
    refresh,
    readAfter,
    current: useCallback(() => people.current, []),
  }
}

/** Applies the policy on names when the register is opened and whenever the day changes. */
function useNamesPolicy(input: PeopleRegisterInput, today: string, refresh: () => Promise<void>): void {
  const { repositories, source, readOnly } = input
  const latest = useLatest(input)
  const isApplied = !readOnly && !source?.appliesPolicy
  useEffect(() => {
    if (!isApplied) return
    applyPolicy(repositories, today)
      .then((wasDue) => (wasDue ? refresh() : undefined))
      .catch((cause: unknown) => latest.current.failed('people.policy', cause))
  }, [isApplied, repositories, today, refresh, latest])
}

/** What scopes say of a person. The models of all scopes are read once for as long as the index stays the same. */
function useFindings(
  { repositories, index }: PeopleRegisterInput,
  today: string,
  current: () => RegisterRead['people'] | undefined,
) {
  return useMemo(() => {
    let reading: Promise<readonly ScopeModel[]> | undefined
    const models = () => {
      reading ??= everyModel(repositories.scopes).catch((cause: unknown) => {
        reading = undefined
        throw cause
      })
      return reading
    }
    const idsOf = (id: string) => idsFor(id, current() ?? [])
    return {
      mentionsOf: async (name: string) => mentionsIn(await models(), name),
      pointsAt: async (id: string) => pointsAtPerson(await models(), index, idsOf(id), today),
      ...(index && {
        assignmentsOf: (id: string) => heldAssignments(index, idsOf(id), today),
        reportingOf: (id: string, day: string) => reportingOf(index, idsOf(id), day),
      }),
    }
  }, [repositories, index, today, current])
}
