/*
 * Puts elements on the open board that the scope already has, or that the index knows from
 * elsewhere. A pick is planned against the current model, and then it is refused with a toast,
 * lands at once, or leads to a further question held in React state. The answers carry on from
 * that state and end in the same landing step, which dispatches element, card and relations as one
 * transaction. Model and board are read from the session at each call, so a question that stayed
 * open for a while still works on what is there now.
 */
import { useState } from 'react'

import type { AddRequest, ExistingRow } from '#renderer/diagram/editorShell/editorParts.ts'
import { allowedKindsOn } from '#renderer/diagram/palette/allowedKindsOn.ts'
import { newCard } from '#renderer/model/boards/newCard.ts'
import type { CardSeed } from '#renderer/model/boards/seedPlacement.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { ElementKind } from '#renderer/model/kinds/elementKinds.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { type LibraryRow, libraryRows } from '#renderer/model/library/libraryRows.ts'
import { planFromLibrary } from '#renderer/model/library/planFromLibrary.ts'
import { rowsToImport } from '#renderer/model/library/rowsToImport.ts'
import { useApplicationNames } from '#renderer/records/scopeFields/useApplicationNames.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { byName } from '#shared/order.ts'

import type { LibraryAnswers, LibraryQuestion } from '../dialogs/AddFromLibraryDialog.tsx'
import type { WorkspaceRequests } from '../openPages/useWorkspaceRequests.ts'
import { chosenWords } from '../overScope/chosenSolutions.ts'

type Spot = AddRequest['at']

/** An element on its way onto the board, with the words for when it is there. */
interface Coming {
  readonly element: Element
  readonly said: string
  /**
   * Left out it counts as false, and then landing also brings the relations that the index has for
   * the element.
   */
  readonly isOwn?: boolean
}

/** What is asked now. `landed` hears how the pick ended that led to it. */
type Question = { readonly at: Spot; readonly landed: (isThere: boolean) => void } & (
  | { readonly kind: 'picking'; readonly rows: readonly LibraryRow[] }
  | { readonly kind: 'asking'; readonly own: Element; readonly drawOnly: Element | undefined }
  | { readonly kind: 'placing'; readonly coming: Coming }
)

export interface Library {
  /** What the organisation has and the open board does not show. */
  existingRows(): readonly ExistingRow[]
  onAddExisting(at?: Spot): void
  /** Answers later whether the element has landed. */
  onPickExisting(id: string, at?: Spot): Promise<boolean>
  readonly question: LibraryQuestion | undefined
  readonly answers: LibraryAnswers
}

/** Brings what this scope or another one has already onto the open board. */
export function useLibrary(
  path: string,
  session: Pick<ModelSession, 'current' | 'currentActiveId' | 'dispatch'>,
  { focusElement }: Pick<WorkspaceRequests, 'focusElement'>,
): Library {
  const nameOfScope = useScopeNames()
  const nameInList = useApplicationNames()
  const { services, tree } = useParts()
  const { index } = tree
  const { s, toasts } = services
  const [question, ask] = useState<Question>()

  const open = () => {
    const model = session.current()
    return { model, board: model.diagrams.find(({ id }) => id === session.currentActiveId()) }
  }
  // Setting the state does not change `question` in this closure, so the line after it still
  // reaches the question that has just ended.
  const end = (isThere: boolean) => {
    ask(undefined)
    question?.landed(isThere)
  }
  /** What did not land may do so with another answer, for as long as there is a board. */
  const answered = (isThere: boolean) => {
    // A failed landing leaves the question open. Without a board no answer could succeed, so the
    // question ends with false.
    if (isThere || !open().board) end(isThere)
  }

  /** One step: the element where it is new, its card, and the lines that a stand-in brings along. */
  function land({ element, said, isOwn = false }: Coming, seed: Partial<CardSeed> = {}): boolean {
    // Read anew, since the board may have been closed or changed while a question was open.
    const { model, board } = open()
    if (!board) return false
    // An element that the model already holds gets only a card.
    const isNew = !model.elements.some(({ id }) => id === element.id)
    // The model as it will be after the creation: the card and the relations are worked out before
    // anything is dispatched, and have to find the element in it.
    const whole = isNew ? { ...model, elements: [...model.elements, element] } : model
    const lines = isOwn ? [] : rowsToImport(index.rowsOf(element.id), element.id, whole)
    const hasLanded = session.dispatch(
      transaction([
        ...(isNew ? [{ type: 'element.create', element }] : []),
        ...newCard({ model: whole, diagram: board }, element.id, { ...element, ...seed }),
        ...lines.map((relation) => ({ type: 'relation.create', relation })),
      ]),
    )
    // Focus and toast wait for the dispatch to succeed, so nothing is announced that is not on the
    // board.
    if (!hasLanded) return false
    focusElement(element.id)
    toasts.notify(said, 'success')
    return true
  }

  /** `landed` hears whether the element is there, which may take another question. */
  function pick(id: string, at: Spot, landed: Question['landed']): void {
    const { model, board } = open()
    if (!board) return landed(false)
    const plan = planFromLibrary({ id, scope: path, model, diagram: board, index })
    if ('refused' in plan) {
      toasts.notify(s(plan.refused, { name: index.lookup(id)?.name ?? id }), 'warning')
      return landed(false)
    }
    // The choice is the user's here, so `landed` is stored with the question and hears nothing
    // until that is answered or closed.
    if (plan.kind === 'unowned') {
      return ask({ kind: 'asking', own: plan.own, drawOnly: plan.drawOnly, at, landed })
    }
    const { element } = plan
    const { name } = element
    const said =
      plan.kind === 'draw'
        ? s('library.drawn', { name })
        : s('library.standsIn', { name, scope: nameOfScope(plan.owner) })
    const coming = { element, said, isOwn: !isStandIn(element) }
    // Only an application may as well be a system of somebody else, and only a landscape tells them apart.
    const isClear = coming.isOwn || at || element.kind !== 'application' || board.kind !== 'layer7'
    if (isClear) landed(land(coming, at))
    else ask({ kind: 'placing', coming, at, landed })
  }

  return {
    existingRows() {
      const { model, board } = open()
      if (!board) return []
      // Rows marked as held are left out here; what the model itself holds comes from `missingOn`
      // and stands first in the list.
      const elsewhere = libraryRows(index, model, board).filter(({ held }) => !held)
      return [...missingOn(board, model), ...elsewhere].map((row) => ({ ...row, label: nameInList(row) }))
    },
    onAddExisting(at) {
      const { model, board } = open()
      if (!board) return
      const chosen = chosenWords(index, path, nameOfScope, s)
      // Nobody waits for this pick, hence the empty `landed`.
      ask({ kind: 'picking', rows: libraryRows(index, model, board, chosen), at, landed() {} })
    },
    // Resolves with false on a refusal too. When the pick leads to a question, the promise stays
    // pending until then.
    onPickExisting: (id, at) => new Promise((landed) => pick(id, at, landed)),
    question: question && asked(question),
    answers: {
      pick(id) {
        // Passing `answered` keeps the list open after a refusal, so another row can be picked.
        if (question) pick(id, question.at, answered)
      },
      own() {
        // Narrows the union, and ignores an answer that does not belong to the question now open.
        if (question?.kind !== 'asking') return
        const { own: element, at } = question
        answered(land({ element, said: s('library.owned', { name: element.name }), isOwn: true }, at))
      },
      drawOnly() {
        if (question?.kind !== 'asking' || !question.drawOnly) return
        const { drawOnly: element, at, landed } = question
        const coming = { element, said: s('library.drawn', { name: element.name }) }
        // The same rule as in `pick`, but without a look at the element's kind. The next question
        // takes over `landed`, so whoever asked first still hears the end.
        if (at || open().board?.kind !== 'layer7') answered(land(coming, at))
        else ask({ kind: 'placing', coming, at, landed })
      },
      place(zone) {
        if (question?.kind === 'placing') answered(land(question.coming, { zone }))
      },
      // Closing counts as not landed.
      close: () => end(false),
    },
  }
}

function asked(question: Question): LibraryQuestion {
  if (question.kind === 'picking') return question
  if (question.kind === 'placing') return { kind: 'placing', name: question.coming.element.name }
  return { kind: 'asking', name: question.own.name, canDrawOnly: question.drawOnly !== undefined }
}

function missingOn(board: StoredDiagram, { elements }: StoredModel): readonly ExistingRow[] {
  const shown = new Set(board.members.map(({ id }) => id))
  // A service is made on a technology landscape, and may stand on every board.
  const kinds: readonly ElementKind[] = [...allowedKindsOn(board), 'platformService']
  return elements
    .filter(({ id, kind, parentId }) => {
      // On a board of application `crm`, a component with parent `crm` is offered and one with
      // parent `shop` is not.
      const isElsewhere = kind === 'component' && parentId !== board.applicationElementId
      return kinds.includes(kind) && !shown.has(id) && !isElsewhere
    })
    .toSorted((one, other) => byName(one.name, other.name))
}
