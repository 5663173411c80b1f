import type { SidesPatch } from '#renderer/geometry/lineRoutes.ts'
import type { FixedSides } from '#renderer/geometry/sides.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import { deletionRefusal } from '#renderer/model/elements/deletionRefusal.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import * as technology from '#renderer/model/technology/technologyLines.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { renamedBy } from '#renderer/session/modelSession/renamedBy.ts'
import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import * as choices from '../edits/boardChoices.ts'
import { pasteClipboard } from '../edits/boardClipboard.ts'
import type { BoardEdit, OpenBoard } from '../edits/boardEdit.ts'
import type { BoardSelection } from '../edits/boardSelection.ts'
import { deleteSelection } from '../edits/deleteSelection.ts'
import * as groups from '../edits/domainGroupEdits.ts'
import * as elements from '../edits/elementEdits.ts'
import { changeElementKind } from '../edits/kindChange.ts'
import * as landings from '../edits/landingEdits.ts'
import * as sheet from '../edits/landscapeSheet.ts'
import { type RunFields, tidyCommands } from '../edits/layoutResult.ts'
import * as lines from '../edits/lineEdits.ts'
import * as cards from '../edits/placementEdits.ts'
import * as routes from '../edits/storedRoutes.ts'
import { turnConnection } from '../edits/turnedLine.ts'
import type { TidyResult } from '../routing/tidyResult.ts'
import type { LiveEditor } from './liveEditor.ts'

interface ActionAsks {
  readonly t: Translate
  readonly session: ModelSession
}

type SendCommands = (commands: readonly Command[]) => void

/** The board as it stood when a layout began: its answer is written there, and only while nothing was undone. */
interface LayoutRun {
  readonly board?: StoredDiagram
  readonly turns: number
}

export type EditorActions = ReturnType<typeof boardActions>

/**
 * Every change that a person makes on a board. Each call is one undo step, reads the model as the call before it
 * left it, and does nothing where its board or its records are gone or the board is read-only.
 */
export function boardActions(live: LiveEditor, asks: () => ActionAsks) {
  const open = (): OpenBoard | undefined => {
    const diagram = live.board()
    return diagram && { model: live.model(), diagram, ids: asks().session.ids }
  }
  const makeBy = (via: SendCommands | undefined, edit: BoardEdit | undefined): void => {
    if (!edit || !via) {
      live.make(edit)
      return
    }
    via(edit.commands)
    if (edit.selection) live.select(edit.selection)
  }
  const technologyNow = (): technology.TechnologyAt => ({
    model: live.model(),
    ids: asks().session.ids,
    today: today(),
  })
  /** An action that makes an edit of what stands at that moment. */
  const on =
    <From>(now: () => From | undefined) =>
    <Asked extends readonly unknown[]>(edit: (from: From, ...asked: Asked) => BoardEdit | undefined) =>
    (...asked: Asked): void => {
      const from = now()
      if (from !== undefined) live.make(edit(from, ...asked))
    }
  const onBoard = on(open)
  const inModel = on(live.model)
  const onTechnology = on(technologyNow)

  return {
    addElement: onBoard((found, seed: elements.ElementSeed) => elements.addElement(found, seed, asks().t)),
    /** Answers whether the change landed. */
    updateElement(id: string, patch: Patch<Element>, coalesce?: string): boolean {
      return live.make(folded(elements.updateElement(live.model(), id, patch), coalesce)).landed
    },
    updateElements(elementIds: readonly string[], patch: Patch<Element>, coalesce?: string): void {
      live.make(folded(elements.updateElements(live.model(), elementIds, patch), coalesce))
    },
    changeElementKind: onBoard(changeElementKind),
    /** Who gave the element another name last. */
    renamedBy: (id: string) => renamedBy(asks().session.history(), id),

    movePlacements: onBoard((found, moves: readonly cards.CardMove[], coalesce?: string) =>
      folded(cards.movePlacements(found, moves), coalesce),
    ),
    resizePlacement: onBoard(cards.resizePlacement),
    /** Takes cards off the board; their elements stay in the model. */
    removeFromDiagram: onBoard((found, asked: string | readonly string[]) =>
      cards.removeFromDiagram(found, [asked].flat()),
    ),

    /** Answers the id of the line that was drawn. */
    connect(sourceId: string, targetId: string, sides?: FixedSides): string | undefined {
      const found = open()
      const edit = found && lines.connect(found, { sourceId, targetId }, sides)
      return live.make(edit).landed ? edit?.lineId : undefined
    },
    reconnect: onBoard(lines.reconnect),
    updateConnection(id: string, patch: Patch<Relation>, coalesce?: string): void {
      live.make(folded(lines.updateConnections(live.model(), [id], patch), coalesce))
    },
    updateConnections(relationIds: readonly string[], patch: Patch<Relation>, coalesce?: string): void {
      live.make(folded(lines.updateConnections(live.model(), relationIds, patch), coalesce))
    },
    /** Lets a line run the other way. */
    turnConnection: inModel(turnConnection),
    deleteConnection: inModel(lines.deleteConnection),
    landInterface: onBoard(landings.landInterface),
    moveLanding: onBoard(landings.moveLanding),
    removeLanding: inModel(lines.deleteConnection),

    setHostedOn: onTechnology(technology.setHostedOn),
    /** Answers what may not be used. */
    setUses(elementId: string, targetIds: readonly string[], standIns?: readonly Element[]) {
      const { edit, refused } = technology.setUses(technologyNow(), elementId, targetIds, standIns)
      live.make(edit)
      return { refused }
    },
    setRealises: onTechnology(technology.setRealises),
    setMaintainedBy: onTechnology(technology.setMaintainedBy),

    setEdgeRoute: onBoard(routes.setEdgeRoute),
    addBend: onBoard(routes.addBend),
    /** Without a position the label finds its own place again. A line that is led only on the screen keeps its way there. */
    setEdgeLabelPosition: onBoard(routes.setEdgeLabelPosition),
    setRouteSource: onBoard(routes.setRouteSource),
    /** Answers the token of its step, when it made one. */
    setRouteSides(relationId: string, sides: SidesPatch): string | undefined {
      const found = open()
      return live.make(found && routes.setRouteSides(found, relationId, sides)).token
    },
    resetEdgeRoute(relationId: string): string | undefined {
      const found = open()
      return live.make(found && routes.resetEdgeRoute(found, relationId)).token
    },

    addDomainGroup: onBoard(groups.addDomainGroup),
    /** Moves the card there as well. */
    setDomainGroup: onBoard(groups.setDomainGroup),
    /** Makes the group where the board has none of that name. */
    fileUnderGroupNamed: onBoard(groups.fileUnderGroupNamed),
    setDomainGroupBox: onBoard(groups.setDomainGroupBox),
    setDomainGroupColor: onBoard((found, groupId: string, color?: string, coalesce?: string) =>
      folded(groups.setDomainGroupColor(found, groupId, color), coalesce),
    ),
    /** Takes its cards along. */
    moveDomainGroup: onBoard(groups.moveDomainGroup),
    renameDomainGroup: onBoard(groups.renameDomainGroup),
    removeDomainGroup(groupId: string): void {
      const found = open()
      if (!live.make(found && groups.removeDomainGroup(found, groupId)).landed) return
      live.select((current) =>
        current.domainGroups.includes(groupId)
          ? { ...current, domainGroups: current.domainGroups.filter((id) => id !== groupId) }
          : current,
      )
    },

    pasteClipboard: onBoard(pasteClipboard),
    /** With `via` the commands are handed over instead of sent, for whoever asks the person first. */
    deleteSelection(asked: BoardSelection, via?: SendCommands): void {
      live.leaveWords(() => {
        const found = open()
        makeBy(via, found && deleteSelection(found, asked))
      })
    },
    deleteFromModel(elementId: string, via?: SendCommands): void {
      live.leaveWords(() => {
        const model = live.model()
        if (via || !deletionRefusal(model, [elementId])) makeBy(via, elements.deleteElement(model, elementId))
      })
    },

    setZoneSize: onBoard(sheet.setZoneSize),
    setCanvasSize: onBoard(sheet.setCanvasSize),
    setAsOf: onBoard(choices.setAsOf),
    /** Of the open board, unless another is named. */
    setAutoRoute(on: boolean, diagramId?: string): void {
      const { diagrams } = live.model()
      const diagram = diagramId === undefined ? live.board() : diagrams.find(({ id }) => id === diagramId)
      if (diagram) live.make(choices.setAutoRoute({ diagram }, on))
    },
    setShowDeployment: onBoard(choices.setShowDeployment),
    setColourBy: onBoard(choices.setColourBy),

    /** To be called before a layout or a routing that answers later. */
    beginRun: (): LayoutRun => ({ ...given({ board: live.board() }), turns: live.turns() }),
    /** Answers the token that is current after it. */
    applyTidyResult(
      { board, turns }: LayoutRun,
      result: TidyResult,
      amend?: string,
      meta?: RunFields,
    ): string {
      const diagram = live.model().diagrams.find(({ id }) => id === board?.id)
      // What it would join may have been undone since.
      const isLate = amend !== undefined && turns !== live.turns()
      if (diagram && !isLate) {
        // The lines at a card that was moved meanwhile were led to where it stood before.
        const movesThings = diagram !== board && diagram.autoRoute === true
        const commands = tidyCommands(diagram, result, board)
        live.make({ commands, movesThings, ...given({ step: meta }) }, amend)
      }
      return live.state().tokens.current
    },
  }
}

/** Edits in a row with the same token are undone as one, such as those of a drag in a colour field. */
function folded(edit: BoardEdit | undefined, coalesce: string | undefined): BoardEdit | undefined {
  return edit && coalesce !== undefined ? { ...edit, step: { ...edit.step, coalesce } } : edit
}
