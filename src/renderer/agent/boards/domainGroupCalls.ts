/*
 * Files landscape cards under domain groups and takes them out again. Both calls find the
 * landscape, then the group by name or id, then the cards, and refuse before anything is prepared
 * if one of these does not fit. What remains is put into one transaction, so the group, its box
 * and the filing of its cards change together.
 */
import { groupRectAround } from '#renderer/geometry/domainGroups.ts'
import { unionRects } from '#renderer/geometry/rectangles.ts'
import { fileUnder, groupRemovalCommands } from '#renderer/model/boards/fileUnder.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import { isHexColour } from '#renderer/model/elements/hexColour.ts'
import { type Diagram, fromDiagram } from '#renderer/model/kinds/workingBoard.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { nameArgument } from '../calls/argumentReaders.ts'
import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { landscapeAsked } from '../writes/viewAsked.ts'
import { wrong } from '../writes/wrong.ts'
import { type Card, cardsOn } from './cardsOn.ts'
import { groupNamed, newGroup } from './landscapeRules.ts'

/** Files cards under a domain group, whose box grows to hold them. */
export function groupElements(args: CallArguments<'group'>, view: WriteView): Prepared | AgentAnswer {
  const board = landscapeAsked(args, view)
  if ('refusal' in board) return board
  const name = nameArgument(args.name)
  // Anything but a string is the refusal for a bad name, ready to be returned.
  if (typeof name !== 'string') return name
  if (args.color && !isHexColour(args.color)) return wrong('"color" must be a hex colour like #2e86c1')
  const cards = groupable(args.elementIds, board, view.model)
  if ('refusal' in cards) return cards
  // Cards may be missing for a group that exists, so that its colour can be changed alone. A new
  // group needs a card to get a box around.
  const held = groupNamed(board, name)
  if (!held && cards.length === 0) return wrong('a new group needs at least one element')

  const { id } = held ?? newGroup(board, name)
  // The two operators differ on purpose: null or undefined falls back to the held colour, while an
  // empty string passes the first and is turned into no colour by the second.
  const color = (args.color ?? held?.color) || undefined
  const around = groupRectAround(cards)
  const before = board.boxes.get(id)
  // The box only grows: a box from 372 to 628 joined with surroundings from 672 to 928 spans 372
  // to 928. With neither a box nor cards there is nothing to join, and no box is set.
  const box = unionRects([before, around].flatMap((rect) => rect ?? []))
  // The group is set first, so that a new one is there when its cards are filed under it.
  return prepared(
    transaction([
      { type: 'group.set', diagramId: board.id, groups: [given({ id, name, color })] },
      ...(box ? [{ type: 'box.set', diagramId: board.id, boxes: [{ id, ...box }] }] : []),
      ...fileUnder(
        fromDiagram(board),
        cards.map((card) => card.id),
        id,
      ),
    ]),
    { diagramId: board.id, name, created: !held, box, members: cards.map((card) => card.id) },
  )
}

/** Without elements the whole group goes. Its cards stay where they are. */
export function ungroupElements(args: CallArguments<'ungroup'>, view: WriteView): Prepared | AgentAnswer {
  const board = landscapeAsked(args, view)
  if ('refusal' in board) return board
  const name = args.name?.trim() ?? ''
  const group = groupNamed(board, name)
  if (!group) return refused('agent.unknownId', `domain group ${name}`)

  const members = [...board.members.values()].filter((member) => member.group === group.id)
  // Without named elements all members stand in, so the answer can list every card that is
  // unfiled.
  const cards = cardsOn(board, args.elementIds ?? members.map(({ id }) => id), view.model)
  if ('refusal' in cards) return cards
  // One card from elsewhere refuses the whole call, so that no other card is unfiled by halves.
  const other = cards.find(({ placement }) => placement.group !== group.id)
  if (other) return wrong(`${other.id} is not in ${name}`)

  // An empty list is not the same as no list: it unfiles nothing and leaves the group in place.
  const dissolved = !args.elementIds
  const unfiled = cards.map(({ id }) => id)
  const stored = fromDiagram(board)
  // Without a group id, filing takes the cards out of their group.
  return prepared(
    transaction(dissolved ? groupRemovalCommands(stored, [group.id]) : fileUnder(stored, unfiled)),
    { diagramId: board.id, name, dissolved, unfiled },
  )
}

function groupable(
  ids: readonly string[] | null | undefined,
  board: Diagram,
  model: Model,
): readonly Card[] | AgentRefusal {
  const cards = cardsOn(board, ids, model)
  if ('refusal' in cards) return cards
  // A placement without a zone counts as landscape. The empty object lets the fields be read when
  // no card is in another band.
  const { id, placement } = cards.find((card) => (card.placement.zone ?? 'landscape') !== 'landscape') ?? {}
  return id === undefined
    ? cards
    : wrong(`${id} is in the ${placement?.zone} band; only landscape cards can be grouped`)
}
