/*
 * Works out where a card goes when it is asked for next to an anchor card. On a board both cards
 * must be found first, and a refusal for either is passed straight back. The spot from besideOf is
 * laid over the card's own placement; a layer7 board then files the card with its anchor and lands
 * it through landed, while other boards just move it.
 */
import { transaction } from '#renderer/model/commands/command.ts'
import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import type { AgentAnswer } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { besideOnSheet } from '../sheets/placingOnSheet.ts'
import { viewAsked } from '../writes/viewAsked.ts'
import { besideOf } from './besideOf.ts'
import { cardOn, moving } from './cardsOn.ts'
import { filedIn, landed } from './placeElement.ts'

type Asked = CallArguments<'placeNextTo'>

const GAP = 40

/** Puts a card beside another, into the same band and domain group, and on a poster a block beside another. */
export function placeBeside(args: Asked, view: WriteView): Prepared | AgentAnswer {
  const board = viewAsked(args, view)
  if ('refusal' in board) return board
  return board.kind === 'sheet' ? besideOnSheet(args, board, view) : besideOnBoard(args, board, view)
}

function besideOnBoard(args: Asked, board: Diagram, { model }: WriteView): Prepared | AgentAnswer {
  const card = cardOn(board, args.elementId, model)
  if ('refusal' in card) return card
  const anchor = cardOn(board, args.anchorId, model)
  if ('refusal' in anchor) return anchor

  const spot = besideOf(anchor, card, args.side, args.gap ?? GAP)
  const asked = { ...card.placement, ...spot }
  if (board.kind !== 'layer7') {
    return prepared(transaction(moving(board, [asked], model)), {
      diagramId: board.id,
      elementId: card.id,
      ...spot,
    })
  }
  // The anchor without a zone counts as landscape, and if it has no group the card keeps its own.
  // filedIn then drops that group outside the landscape band.
  const { zone = 'landscape', group = asked.group } = anchor.placement
  const filed = filedIn(zone, { ...asked, ...(group !== undefined && { group }) })
  return landed(filed, spot, model.elements.get(card.id)!, board, model)
}
