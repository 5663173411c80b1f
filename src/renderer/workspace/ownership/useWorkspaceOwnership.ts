import { type ReactNode, useCallback, useMemo } from 'react'

import type { EditorOwnership } from '#renderer/diagram/editorShell/editorParts.ts'
import type {
  ElementInspectorProps,
  TechnologyAnswers,
} from '#renderer/diagram/inspectors/element/inspectorArguments.ts'
import { hostingOf } from '#renderer/model/elements/hosting.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import type { ListedScopes } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { describeLeverage, leverageOf, usedBy } from '#renderer/model/technology/leverage.ts'
import { hasEnded } from '#renderer/model/technology/technologyLines.ts'
import { asDefined } from '#renderer/model/treeIndex/asDefined.ts'
import { platformTreeOf } from '#renderer/model/treeIndex/platformTreeOf.ts'
import { standInFor } from '#renderer/model/treeIndex/standInFor.ts'
import { withLinesOfCopies } from '#renderer/model/treeIndex/withLinesOfCopies.ts'
import { readOnce } from '#shared/readOnce.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { chosenWords } from '../overScope/chosenSolutions.ts'
import { answeredByOf, type OpenModel, operatingModelNow } from './answeredByOf.ts'
import { partiesAbove, rowsElsewhere, technologyToChoose, usersElsewhere } from './keptElsewhere.ts'
import { type OwnerAsked, ownerAnswer } from './ownerAnswer.ts'
import { type UnitDeletionAt, unitDeletionSlot } from './unitDeletionSlot.tsx'
import { useOwnerDescriptions } from './useOwnerDescriptions.ts'
import { useStandInNotes } from './useStandInNotes.ts'

export interface WorkspaceOwnershipInput
  extends OpenModel, Pick<OwnerAsked, 'onDefine' | 'onOpenScope' | 'onTakeOver'> {
  readonly scopes: ScopeRepository
  readonly tree: ListedScopes
  readonly s: Translate
  nameOfScope(path: string): string
  /** Moves elements to other scopes. */
  readonly gestures?: { offered(id: string): boolean; choose(id: string): void } | undefined
  readonly library?: Pick<EditorOwnership, 'existingRows' | 'onAddExisting' | 'onPickExisting'> | undefined
  readonly unitSection?: ((element: Element, how: { readonly readOnly: boolean }) => ReactNode) | undefined
  readonly showOnTechnology?: ElementInspectorProps['showOnTechnology']
  readonly deleting?: Pick<UnitDeletionAt, 'Parts' | 'dispatch' | 'land' | 'onRefused'> | undefined
}

export interface WorkspaceOwnership extends EditorOwnership {
  readonly technology: TechnologyAnswers
}

/** What other scopes know and own of the elements of the open one. */
export function useWorkspaceOwnership(input: WorkspaceOwnershipInput): WorkspaceOwnership {
  const { scope, model, index, today, scopes, tree, s, nameOfScope } = input
  const descriptionOf = useOwnerDescriptions(scopes, tree)
  const noteFor = useStandInNotes({ index, scope, s, nameOfScope, descriptionOf })
  const platformTree = useMemo(() => platformTreeOf(index), [index])
  const parties = useMemo(() => partiesAbove(index, scope, nameOfScope), [index, scope, nameOfScope])
  const answeredBy = useCallback(
    (element: Element) => answeredByOf(element, { scope, model, index, today }),
    [scope, model, index, today],
  )
  const defined = useMemo(() => readOnce((element: Element) => asDefined(index, element)), [index])
  const linesOfCopies = useCallback(
    (seen: Parameters<typeof withLinesOfCopies>[2]) => withLinesOfCopies(index, scope, seen),
    [index, scope],
  )
  const technology = useMemo(
    (): TechnologyAnswers => ({
      elsewhere: technologyToChoose(index, scope, nameOfScope),
      standInFor: (id) => standInFor(index, id),
      chosen: chosenWords(index, scope, nameOfScope, s),
    }),
    [index, scope, nameOfScope, s],
  )
  const { elements } = model
  const rowsThrough = useMemo(() => rowsElsewhere(index, scope, elements), [index, scope, elements])

  const { gestures, library, unitSection, showOnTechnology, deleting } = input
  const elementOf = (id: string) => elements.find((element) => element.id === id)
  const nameOf = (id: string) => index.lookup(id)?.name ?? elementOf(id)?.name
  const typeOf = ({ unitTypeId }: Element) =>
    operatingModelNow(input).unitTypes.find(({ id }) => id === unitTypeId)?.name
  const isStanding = (line: Relation) => !hasEnded(line, today)
  const technologyOf = (element: Element) => {
    const isCopy = isStandIn(element)
    const seen = isCopy ? linesOfCopies(model) : model
    const standing = { elements: seen.elements, relations: seen.relations.filter(isStanding) }
    const elsewhere = rowsThrough.filter(isStanding)
    return {
      leverage: describeLeverage(leverageOf(standing, element.id, { elsewhere, tree: platformTree }), nameOf),
      ...(isCopy && {
        saidElsewhere: {
          hostedOn: hostingOf(standing, element.id).platformIds,
          uses: usedBy(standing, element.id),
        },
      }),
    }
  }

  return {
    platformTree,
    parties,
    asDefined: defined,
    withLinesOfCopies: linesOfCopies,
    answeredBy,
    technology,
    noteFor,
    ownerOf: (id) => ownerAnswer(elementOf(id), { ...input, descriptionOf }),
    roleName: (id) => operatingModelNow(input).roles.find((role) => role.id === id)?.name ?? id,
    answersFor: (element, how) => ({
      answeredBy: answeredBy(element),
      ...(element.kind === 'application' && technologyOf(element)),
      move: gestures?.offered(element.id)
        ? {
            label: s('gesture.move'),
            tip: s('gesture.moveTip'),
            onMove: () => gestures.choose(element.id),
          }
        : undefined,
      offeredBeyond: usersElsewhere(index, element.id),
      parties,
      showOnTechnology,
      technology,
      unitSection:
        unitSection && element.kind === 'actor'
          ? { section: unitSection(element, how), leads: isUnit(element), type: typeOf(element) }
          : undefined,
    }),
    onAddExisting: library?.onAddExisting,
    ...(library?.onPickExisting && { onPickExisting: library.onPickExisting }),
    existingRows: () =>
      (library?.existingRows?.() ?? []).map((row) => {
        const master = index.lookup(row.id)?.master
        const isHere = master === undefined || master === scope
        return isHere ? row : { ...row, detail: s('library.inScope', { scope: nameOfScope(master) }) }
      }),
    unitDeletion:
      deleting &&
      ((ids) => unitDeletionSlot({ scope, model, index, today, s, nameOfScope, ...deleting }, ids)),
  }
}
