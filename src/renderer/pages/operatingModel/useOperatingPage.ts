import { useMemo, useState } from 'react'

import { useDraftSurface } from '#renderer/kit/drafts/DraftArea.tsx'
import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import {
  refuseRoleLines,
  refuseSlotLine,
  lineRefusalWords,
} from '#renderer/model/organisation/lineRefusals.ts'
import { organisationHere } from '#renderer/model/treeIndex/organisationHere.ts'
import { useWritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import { undoStep } from '#renderer/session/undoStep.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { organisationFacts } from './facts/organisationFacts.ts'
import { lookAround, lookOnto, type OperatingTab, readLook, shownAt, tabFor, writeLook } from './look.ts'
import { ALL_OF_THE_MATRIX } from './matrix/matrixView.ts'
import { itemOf, type OperatingItem, operatingModelIn } from './operatingModel.ts'
import type { LineChange, OperatingParts } from './operatingParts.ts'
import { useLibraryStep } from './useLibraryStep.ts'
import { useWriteElsewhere } from './useWriteElsewhere.ts'

/** Gathers what the page works with, and what it holds while it is up. */
export function useOperatingPage() {
  const place = usePlace()
  const choose = useChoose()
  const { dispatch, history, readOnly, undo } = useScopeSession()
  const { landInScopes } = useWritesAcross()
  const writeIn = useWriteElsewhere()
  const isKeptHere = place.scope === ROOT_SCOPE
  const { model, ...read } = useModelRead(place.scope)
  const { tab, picked } = shownAt(place, model)
  const reader = useDraftSurface()
  const [removing, setRemoving] = useState<OperatingItem>()
  const [naming, setNaming] = useState<OperatingParts['naming']>()

  const [matrixView, setMatrixView] = useState(ALL_OF_THE_MATRIX)
  // An address may name the record by its look.
  const asked = { ...readLook(place.look), select: undefined }
  const lookedAt = tab === 'responsibilities' ? lookAround(asked, picked) : asked
  const look = writeLook(lookedAt)

  const write = (command: Command | undefined) => command !== undefined && dispatch(command) !== undefined
  const askFor = (asked: { readonly id: string; readonly isNew?: true }) =>
    setNaming((held) => ({ ...asked, request: (held?.request ?? 0) + 1 }))
  /** What is typed beside the tab asks first. */
  const leave = (go: () => void) =>
    leaveWithDrafts(
      () => {
        setNaming(undefined)
        go()
      },
      { surface: reader },
    )
  const showTab = (next: OperatingTab) => leave(() => choose({ tab: next, id: undefined, look }))
  const libraries = useLibraryStep({
    write,
    undoStep: () => undoStep({ history, undo }),
    onBrought: () => showTab('structure'),
  })

  const parts: OperatingParts = {
    ...read,
    model,
    readOnly: readOnly || !isKeptHere,
    libraries,
    write,
    writeIn,
    landInScopes,
    add({ id, command }) {
      if (!write(command)) return
      leaveWithDrafts(
        () => {
          choose({ tab, look, id })
          askFor({ id, isNew: true })
        },
        { surface: reader },
      )
    },
    picked,
    select: (id) => leave(() => choose({ tab, look, id })),
    open(id) {
      const item = itemOf(model, id)
      if (!item) return
      const next = tabFor(tab, item)
      leave(() =>
        choose({ tab: next, id, look: next === tab ? writeLook(lookOnto(lookedAt, item)) : undefined }),
      )
    },
    askRemove: setRemoving,
    naming,
    askName: (id) => askFor({ id }),
    matrixView,
    setMatrixView,
  }
  return { parts, tab, showTab, reader, isKeptHere, removing, setRemoving }
}

/** The operating model of the organisation, and what the organisation makes of it today. */
function useModelRead(scope: string): Pick<OperatingParts, 'facts' | 'model' | 'refuseLine'> {
  const { t, language } = useStrings()
  const { todayDay: day, tree } = useParts()
  const { model: open } = useScopeSession()
  const { index } = tree
  const { text } = usePersonNames()

  const model = useMemo(
    () => (scope === ROOT_SCOPE ? operatingModelIn(open) : index.operatingModel()),
    [scope, open, index],
  )
  const at = useMemo(() => organisationHere(index, scope, open), [index, scope, open])
  const facts = useMemo(
    () => organisationFacts({ at, day, personName: ({ person }) => text(person) }),
    [at, day, text],
  )
  return {
    model,
    facts,
    refuseLine(change: LineChange) {
      const { organisation } = at
      const { on, roleId, said } = change
      const refused =
        on === 'role'
          ? refuseRoleLines(organisation, roleId, said, day)
          : refuseSlotLine(organisation, change.type.id, change.slots, day, said, roleId)
      return refused && lineRefusalWords(refused, organisation, t, language)
    },
  }
}
