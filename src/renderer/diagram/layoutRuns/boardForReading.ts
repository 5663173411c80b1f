import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { fromDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { fromArrays, type StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { tidyCommands } from '../edits/layoutResult.ts'
import { awaitsLayout } from '../routing/awaitsLayout.ts'
import type { TidyResult } from '../routing/tidyResult.ts'

/** A board that was laid out in memory. */
export interface HeldLayout {
  readonly from: StoredDiagram
  readonly shown: StoredDiagram
  /** Of two runs for one board the one that began later holds, whichever ends first. */
  readonly started: number
}

/** The board as the layout would leave it; nothing of it is sent or stored. */
export function laidOutForReading(
  model: StoredModel,
  board: StoredDiagram,
  result: TidyResult,
): StoredDiagram {
  const commands = tidyCommands(board, result)
  if (commands.length === 0) return board
  const answer = apply(fromArrays(model), transaction(commands))
  const laidOut = answer.ok ? answer.model.diagrams.get(board.id) : undefined
  return laidOut ? fromDiagram(laidOut) : board
}

/** What a reader sees of a board: the layout held for it, also while a changed board is laid out again. */
export function boardForReading(board: StoredDiagram, held: HeldLayout | undefined): StoredDiagram {
  if (!held) return board
  if (held.from === board) return held.shown
  return awaitsLayout(board) ? carriedOver(board, held.shown) : board
}

/** The canvas draws everything again for a board that is another object. */
const carried = new WeakMap<StoredDiagram, WeakMap<StoredDiagram, StoredDiagram>>()

function carriedOver(board: StoredDiagram, laidOut: StoredDiagram): StoredDiagram {
  const known = carried.get(board) ?? new WeakMap<StoredDiagram, StoredDiagram>()
  carried.set(board, known)
  const { needsLayout: _, ...stored } = board.geometry ?? { nodes: [] }
  const { nodes = [], groups, canvas, zones, routes } = laidOut.geometry ?? {}
  const next = known.get(laidOut) ?? {
    ...board,
    geometry: {
      ...stored,
      nodes,
      ...(groups && { groups }),
      ...(canvas && { canvas }),
      ...(zones && { zones }),
      ...(routes && { routes }),
    },
  }
  known.set(laidOut, next)
  return next
}
