import { useMemo } from 'react'

import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { filedInBy, serveScopeBy } from '#renderer/model/treeIndex/serveScopeBy.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { Failed } from '#renderer/shell/parts/useShellServices.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { pickableBy } from './scopeChoices.ts'
import { servedByOf, type ServedByView } from './servedByOf.ts'
import { type ScopeWords, servingChoicesOf } from './servingChoices.ts'

interface ServedByGiven extends ScopeWords {
  readonly index: TreeIndex
  readonly scopes: ScopeRepository
  writable(path: string): boolean
  onTreeChanged(): void
  readonly notify: Notify
  readonly failed: Failed
  onOpen(scope: string, unitId: string): void
  readonly today: string
}

/** Which units serve the scopes of the organisation, and the ways to change that. */
export interface ServedByAccess {
  of(path: string): ServedByView | undefined
  mayChange(unitId: string): boolean
  choicesForNew(): readonly GroupedPickerOption[]
  /** Lets a unit serve a scope that was just made. */
  link(path: string, unitId: string, name: string): Promise<void>
  add(path: string, unitId: string): void
  remove(path: string, unitId: string): void
  open(unitId: string): void
}

export function useServedBy(given: ServedByGiven): ServedByAccess {
  const latest = useLatest(given)
  const { index, today, s, nameOfScope, writable } = given

  return useMemo(() => {
    const filedIn = filedInBy(index)
    const words = { s, nameOfScope }
    const mayChange = (unitId: string) => {
      const kept = filedIn(unitId)
      return kept !== undefined && writable(kept)
    }
    const pickable = (choices: readonly GroupedPickerOption[]) => pickableBy(choices, mayChange, s)

    const write = async (path: string, unitId: string, serving: boolean) => {
      const now = latest.current
      const served = await serveScopeBy(now, path, unitId, serving)
      if (served.refused === undefined && served.written) now.onTreeChanged()
      return served
    }
    const change = (path: string, unitId: string, serving: boolean) => {
      const { notify, failed } = latest.current
      write(path, unitId, serving).then(
        (served) => {
          if (served.refused !== undefined) return notify(s(served.refused, served.params), 'error')
          if (!served.written) return undefined
          const { keptIn, scopeType } = served
          const { units, unitTypes } = index.organisation()
          const unit = units.find(({ id }) => id === unitId)?.name ?? unitId
          const scope = nameOfScope(path)
          const type = unitTypes.find(({ id }) => id === scopeType)?.name
          const said = s(serving ? 'org.servedByAdded' : 'org.servedByRemoved', {
            unit,
            scope,
            kept: nameOfScope(keptIn),
          })
          return notify(
            [said, type && s('org.typeFollowed', { scope, type })].filter(Boolean).join(' '),
            'success',
          )
        },
        (cause: unknown) => failed('organisation.servedBy', cause, 'common.pick.notWritten'),
      )
    }

    /** Asked for at each letter of a new scope's name. */
    let forNew: readonly GroupedPickerOption[] | undefined
    return {
      of(path) {
        const view = servedByOf(index, path, today, words)
        return view && { ...view, choices: pickable(view.choices) }
      },
      mayChange,
      choicesForNew: () => (forNew ??= pickable(servingChoicesOf(index, undefined, today, words))),
      async link(path, unitId, name) {
        const { notify, failed } = latest.current
        const why = await write(path, unitId, true).then(
          (served) => {
            if (served.refused !== undefined) return s(served.refused, served.params)
            return served.written ? undefined : s('common.pick.notWritten')
          },
          (cause: unknown) => {
            failed('organisation.servedBy.link', cause)
            return s('common.pick.notWritten')
          },
        )
        if (why === undefined) return
        const unit = index.organisation().units.find(({ id }) => id === unitId)?.name ?? unitId
        notify(`${why} ${s('org.newScopeNotLinked', { unit, scope: name })}`, 'warning')
      },
      add: (path, unitId) => change(path, unitId, true),
      remove: (path, unitId) => change(path, unitId, false),
      open(unitId) {
        const kept = filedIn(unitId)
        if (kept !== undefined) latest.current.onOpen(kept, unitId)
      },
    }
  }, [index, today, s, nameOfScope, writable, latest])
}
