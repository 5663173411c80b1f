import { deletionRefusal } from '#renderer/model/elements/deletionRefusal.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import * as technology from '#renderer/model/technology/technologyLines.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { renamedBy } from '#renderer/session/modelSession/renamedBy.ts'
import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import * as choices from '../edits/boardChoices.ts'
import { pasteClipboard } from '../edits/boardClipboard.ts'
import type { BoardEdit, OpenBoard } from '../edits/boardEdit.ts'
import { deleteSelection } from '../edits/deleteSelection.ts'
import * as groups from '../edits/domainGroupEdits.ts'
import * as elements from '../edits/elementEdits.ts'
import { changeElementKind } from '../edits/kindChange.ts'
import * as landings from '../edits/landingEdits.ts'
import * as sheet from '../edits/landscapeSheet.ts'
import { tidyCommands } from '../edits/layoutResult.ts'
import * as lines from '../edits/lineEdits.ts'
import * as cards from '../edits/placementEdits.ts'
import * as routes from '../edits/storedRoutes.ts'
import { turnConnection } from '../edits/turnedLine.ts'
import type { EditorActions, SendCommands } from './editorActions.ts'
import type { LiveEditor } from './liveEditor.ts'

interface ActionAsks {
  readonly t: Translate
  readonly session: ModelSession
}

/** Each action finds the board as the one before left it, and hands on what its edit answers. */
export function boardActions(live: LiveEditor, asks: () => ActionAsks): EditorActions {
  const open = (): OpenBoard | undefined => {
    const diagram = live.board()
    return diagram && { model: live.model(), diagram, ids: asks().session.ids }
  }
  const onBoard =
    <Asked extends readonly unknown[]>(edit: (open: OpenBoard, ...asked: Asked) => BoardEdit | undefined) =>
    (...asked: Asked): void => {
      const found = open()
      if (found) live.make(edit(found, ...asked))
    }
  const inModel =
    <Asked extends readonly unknown[]>(
      edit: (model: StoredModel, ...asked: Asked) => BoardEdit | undefined,
    ) =>
    (...asked: Asked): void =>
      void live.make(edit(live.model(), ...asked))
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

  return {
    addElement: onBoard((found, seed) => elements.addElement(found, seed, asks().t)),
    updateElement(id, patch, coalesce) {
      return live.make(folded(elements.updateElement(live.model(), id, patch), coalesce)).landed
    },
    updateElements(elementIds, patch, coalesce) {
      live.make(folded(elements.updateElements(live.model(), elementIds, patch), coalesce))
    },
    changeElementKind: onBoard(changeElementKind),
    renamedBy: (id) => renamedBy(asks().session.history(), id),

    movePlacements: onBoard((found, moves, coalesce?: string) =>
      folded(cards.movePlacements(found, moves), coalesce),
    ),
    setPlacements: onBoard(cards.setPlacements),
    resizePlacement: onBoard(cards.resizePlacement),
    removeFromDiagram: onBoard((found, asked) => cards.removeFromDiagram(found, [asked].flat())),

    connect(sourceId, targetId, sides) {
      const found = open()
      const edit = found && lines.connect(found, { sourceId, targetId }, sides)
      return live.make(edit).landed ? edit?.lineId : undefined
    },
    reconnect: onBoard(lines.reconnect),
    updateConnection(id, patch, coalesce) {
      live.make(folded(lines.updateConnections(live.model(), [id], patch), coalesce))
    },
    updateConnections(relationIds, patch, coalesce) {
      live.make(folded(lines.updateConnections(live.model(), relationIds, patch), coalesce))
    },
    turnConnection: inModel(turnConnection),
    deleteConnection: inModel(lines.deleteConnection),
    landInterface: onBoard(landings.landInterface),
    moveLanding: onBoard(landings.moveLanding),
    removeLanding: inModel(lines.deleteConnection),
    detachLanding: inModel(landings.detachLanding),

    setHostedOn(...asked) {
      live.make(technology.setHostedOn(technologyNow(), ...asked))
    },
    setUses(...asked) {
      const { edit, refused } = technology.setUses(technologyNow(), ...asked)
      live.make(edit)
      return { refused }
    },
    setRealises(...asked) {
      live.make(technology.setRealises(technologyNow(), ...asked))
    },
    setMaintainedBy(...asked) {
      live.make(technology.setMaintainedBy(technologyNow(), ...asked))
    },

    setEdgeRoute: onBoard(routes.setEdgeRoute),
    setEdgeLabelPosition: onBoard(routes.setEdgeLabelPosition),
    setRouteSource: onBoard(routes.setRouteSource),
    setRouteSides(...asked) {
      const found = open()
      return live.make(found && routes.setRouteSides(found, ...asked)).token
    },
    resetEdgeRoute(relationId) {
      const found = open()
      return live.make(found && routes.resetEdgeRoute(found, relationId)).token
    },

    addDomainGroup: onBoard(groups.addDomainGroup),
    setDomainGroup: onBoard((found, id: string, groupId?: string) =>
      groups.setDomainGroups(found, [id], groupId),
    ),
    setDomainGroups: onBoard(groups.setDomainGroups),
    fileUnderGroupNamed: onBoard(groups.fileUnderGroupNamed),
    setDomainGroupBox: onBoard(groups.setDomainGroupBox),
    setDomainGroupColor: onBoard((found, groupId: string, color?: string, coalesce?: string) =>
      folded(groups.setDomainGroupColor(found, groupId, color), coalesce),
    ),
    moveDomainGroup: onBoard(groups.moveDomainGroup),
    renameDomainGroup: onBoard(groups.renameDomainGroup),
    removeDomainGroup(groupId) {
      const found = open()
      if (!live.make(found && groups.removeDomainGroup(found, groupId)).landed) return
      live.select((current) =>
        current.domainGroups.includes(groupId)
          ? { ...current, domainGroups: current.domainGroups.filter((id) => id !== groupId) }
          : current,
      )
    },

    pasteClipboard: onBoard(pasteClipboard),
    deleteSelection(asked, via) {
      const found = open()
      makeBy(via, found && deleteSelection(found, asked))
    },
    deleteFromModel(elementId, via) {
      const model = live.model()
      if (via || !deletionRefusal(model, [elementId])) makeBy(via, elements.deleteElement(model, elementId))
    },

    setZoneSize: onBoard(sheet.setZoneSize),
    setCanvasSize: onBoard(sheet.setCanvasSize),
    setAsOf: onBoard(choices.setAsOf),
    setAutoRoute(on, diagramId) {
      const { diagrams } = live.model()
      const diagram = diagramId === undefined ? live.board() : diagrams.find(({ id }) => id === diagramId)
      if (diagram) live.make(choices.setAutoRoute({ diagram }, on))
    },
    setShowDeployment: onBoard(choices.setShowDeployment),
    setColourBy: onBoard(choices.setColourBy),

    beginRun: () => ({ ...given({ board: live.board() }), turns: live.turns() }),
    applyTidyResult({ board, turns }, result, amend, meta) {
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
