import { useCallback, useMemo, useState } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { given } from '#shared/given.ts'

import type { EditorActions } from '../editor/boardActions.ts'
import { type Looks, shownAsOf } from '../editorShell/shownDay/dayShown.ts'
import { keepingLast, keepingUnchanged } from '../items/keepUnchanged.ts'
import { type KnownElsewhere, type Overlay, useOverlay } from './useOverlay.ts'

interface BoardViewInputs {
  readonly model: StoredModel
  /** As it is drawn. */
  readonly board: StoredDiagram | undefined
  readonly looks: Looks
  readonly elsewhere?: KnownElsewhere | undefined
  readonly actions: Pick<EditorActions, 'setColourBy' | 'setShowDeployment'>
}

interface ShownDiagram {
  /** The day on which it is shown; nothing for today. */
  readonly lookingAt: string | undefined
  readonly shownDiagram: StoredDiagram | undefined
}

export interface BoardView extends ShownDiagram, Overlay {
  /** The scope as its boards draw it: copies live as the scopes that define them say. */
  readonly shownModel: StoredModel
  readonly showDeployment: boolean
  toggleDeployment(): void
  readonly colourBy: string | undefined
  chooseColourBy(colourBy?: string): void
  /** The board is coloured by something else than what is saved with it. */
  readonly lensIsOwn: boolean
  /** Saves it with the board. */
  keepLens(): void
}

/** By the id of the board. These live as long as the editor. */
type Held<Choice> = ReadonlyMap<string, Choice>

const NO_LENS = 'none'
const NOTHING_ELSEWHERE: KnownElsewhere = {}

/** How the open board is looked at for now, and what of it is saved with the board. */
export function useBoardView({
  model,
  board,
  looks,
  elsewhere = NOTHING_ELSEWHERE,
  actions,
}: BoardViewInputs): BoardView {
  const [deployments, setDeployments] = useState<Held<boolean>>(new Map())
  const [lenses, setLenses] = useState<Held<string>>(new Map())
  const shown = useShownDiagram(board, looks)
  const showDeployment = shownDeployment(board, deployments)
  const colourBy = shownColourBy(board, lenses)
  const shownModel = useShownModel(model, elsewhere.asDefined)
  const overlay = useOverlay(shownModel, shown.shownDiagram, colourBy, elsewhere)
  const lensIsOwn = board !== undefined && lenses.has(board.id)

  const toggleDeployment = useCallback(() => {
    if (!board) return
    setDeployments((held) => new Map(held).set(board.id, !showDeployment))
    actions.setShowDeployment(!showDeployment)
  }, [board, showDeployment, actions])

  const chooseColourBy = useCallback(
    (chosen?: string) => {
      if (!board) return
      setLenses((held) =>
        chosen === board.colourBy ? without(held, board.id) : new Map(held).set(board.id, chosen ?? NO_LENS),
      )
    },
    [board],
  )

  const keepLens = useCallback(() => {
    if (!board || !lensIsOwn) return
    actions.setColourBy(colourBy)
    setLenses((held) => without(held, board.id))
  }, [board, lensIsOwn, colourBy, actions])

  return {
    ...shown,
    ...overlay,
    shownModel,
    showDeployment,
    toggleDeployment,
    colourBy,
    chooseColourBy,
    lensIsOwn,
    keepLens,
  }
}

function useShownModel(model: StoredModel, asDefined: KnownElsewhere['asDefined']): StoredModel {
  const { elements: kept } = model
  const [elementsOf] = useState(() => keepingLast(shownElements))
  const elements = useMemo(() => elementsOf({ kept, asDefined }), [elementsOf, kept, asDefined])
  return useMemo(() => ({ ...model, elements }), [model, elements])
}

interface KeptElements extends Pick<KnownElsewhere, 'asDefined'> {
  readonly kept: readonly Element[]
}

function shownElements({ kept, asDefined }: KeptElements, previous?: Element[]): Element[] {
  const shown = kept.map((element) => {
    const defined = asDefined?.(element) ?? element
    if (defined === element) return element
    // Nothing else of the definition: by some of it a card has another size, of which layout and routing would not know.
    const { lifecycle, lifecycleDates } = defined
    return { ...element, lifecycle, ...given({ lifecycleDates }) }
  })
  return keepingUnchanged(shown, previous, same)
}

/** The board on the day at which the person looks. */
function useShownDiagram(board: StoredDiagram | undefined, looks: Looks): ShownDiagram {
  const lookingAt = board && shownAsOf(board, looks)
  const shownDiagram = useMemo(() => {
    if (!board || board.asOf === lookingAt) return board
    const { asOf: _saved, ...rest } = board
    return { ...rest, ...(lookingAt !== undefined && { asOf: lookingAt }) }
  }, [board, lookingAt])
  return { lookingAt, shownDiagram }
}

function shownDeployment(board: StoredDiagram | undefined, held: Held<boolean>): boolean {
  return board ? (held.get(board.id) ?? board.showDeployment ?? false) : false
}

function shownColourBy(board: StoredDiagram | undefined, held: Held<string>): string | undefined {
  if (!board) return undefined
  const lens = held.get(board.id) ?? board.colourBy
  return lens === NO_LENS ? undefined : lens
}

function without(held: Held<string>, boardId: string): Held<string> {
  return new Map([...held].filter(([id]) => id !== boardId))
}
