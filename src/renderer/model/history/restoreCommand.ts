/*
 * Works out the commands that lead from the present model back to an earlier one, for a whole
 * scope or for one diagram, description or decision, and wraps them in a single restore command.
 * The helpers share one PutBacks object: they compare the earlier model with what its model()
 * gives and add what differs. For a whole scope the order matters: surplus comments and citations
 * go first, then elements, relations, boards, decisions and the other lists are put back, and the
 * remaining comments and citations follow. A request for one thing that cannot be met is answered
 * with a reason instead of a command.
 */
import { commentsToCommands, citationsToCommands, listToCommands } from '../allCommands/listsToCommands.ts'
import { PROJECT_COMMANDS } from '../allCommands/projectCommands.ts'
import { isMarkable } from '../checks/checkCatalogue.ts'
import type { Command } from '../commands/command.ts'
import { plainCommands, type PlainList } from '../commands/plainFamily.ts'
import { replacement } from '../commands/recordChanges.ts'
import { holdsCommentable } from '../comments/commentable.ts'
import { isAdrLocked } from '../decisions/decisionStatus.ts'
import { ELEMENT_FIELDS } from '../elements/elementRefusal.ts'
import type { Decision } from '../kinds/decision.ts'
import { KINDS, listOfKind, RECORD_LIST_NAMES } from '../kinds/recordLists.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import {
  checkMarksOf,
  citationList,
  commentList,
  decisionList,
  decisionsOf,
  type Model,
  recordsIn,
} from '../kinds/workingModel.ts'
import { same } from '../lists/sameData.ts'
import { type PutBacks, putBacks } from './putBacks.ts'
import { only, restoreBoard } from './restoredBoard.ts'

/** What to put back; nothing for the whole scope. */
export interface RestoreSubject {
  readonly what: 'decision' | 'description' | 'diagram'
  readonly id: string
}

export type RestoreAnswer =
  | {
      readonly ok: true
      readonly command: Command
      /** Cards left out because their element is gone. */
      readonly dropped: number
      /** Decisions left as they are because they are locked. */
      readonly kept: number
    }
  | { readonly ok: false; readonly reason: `restore.${'absentNow' | 'absentThen' | 'locked'}` }

/** The one step that puts a scope, or a record of it, back as it was on a day. */
export function restoreCommand(
  then: Model,
  now: Model,
  subject: RestoreSubject | undefined,
  asOf: string,
): RestoreAnswer {
  const back = putBacks(now)
  // Reads back.commands at the moment it is called, so the steps must have been added before. The
  // calls below hold to this even where the work sits in an argument, because arguments are
  // evaluated first.
  const restored = (what: string, name: string, { dropped = 0, kept = 0 } = {}): RestoreAnswer => ({
    ok: true,
    command: {
      type: 'restore',
      restored: { what, ...(subject && { id: subject.id }), name, asOf },
      commands: back.commands,
    },
    dropped,
    kept,
  })
  if (!subject) return restored('project', then.name, restoreProject(back, then))

  const { what, id } = subject
  switch (what) {
    case 'diagram': {
      const board = then.diagrams.get(id)
      if (!board) return ABSENT_THEN
      // Used only when the board is gone now and has to be created at its old index.
      const at = then.order.diagrams.indexOf(id)
      // The reference is the present model, since elements are not brought back with a single
      // board. A card whose element is gone now is left out and counted as dropped.
      return restored(what, board.name, { dropped: restoreBoard(back, board, at, now) })
    }
    case 'description': {
      const before = then.elements.get(id)
      const held = now.elements.get(id)
      if (!before) return ABSENT_THEN
      if (!held) return { ok: false, reason: 'restore.absentNow' }
      back.add([{ type: 'element.update', id, patch: { description: before.description } }])
      // Named as the element is called now, because its name is not put back with the description.
      return restored(what, held.name)
    }
    case 'decision': {
      const before = decisionsOf(then).get(id)
      const held = decisionsOf(now).get(id)
      if (!before) return ABSENT_THEN
      // It is the present state that counts: a decision that is gone now has no lock and may come
      // back.
      if (held && isAdrLocked(held)) return { ok: false, reason: 'restore.locked' }
      back.add([rowBack(then, 'decisions', id, held)])
      return restored(what, before.title)
    }
  }
}

const ABSENT_THEN = { ok: false, reason: 'restore.absentThen' } as const

/**
 * Taken from the definition of the command, so the restored fields are the ones its patch knows.
 * Without a patch definition the list is empty.
 */
const SETTINGS = Object.keys(PROJECT_COMMANDS['project.settings'].patch?.keys ?? {})

/** Plans are left as they are now. */
function restoreProject(back: PutBacks, then: Model): { readonly dropped: number; readonly kept: number } {
  // Kept as a function and called anew for each comparison, because the steps before it change
  // what has to be compared.
  const now = back.model
  // Only the takings are used here. Adding waits until the records that comments are about have
  // been put back.
  back.add(commentsToCommands(now(), commentList(then)).filter(({ type }) => type === 'comment.take'))
  back.add(citationsToCommands(now(), citationList(then)).filter(({ type }) => type === 'citation.remove'))
  back.add([{ type: 'project.settings', patch: replacement(only(SETTINGS, now()), only(SETTINGS, then)) }])

  // What is new goes first wherever it can, so that each record finds its old place.
  back.add(newSince(now(), then, 'relations').map((id) => ({ type: 'relation.delete', id })))
  back.add(elementsBack(now(), then))
  // An element that goes takes the lines that still end at it.
  back.add(relationsBack(now(), then))
  // Goes after the relations for a reason: if a line ran from A to B then and runs from A to C
  // now, with C new, it is first turned back to B and so outlives the deletion of C.
  back.add(newSince(now(), then, 'elements').map((id) => ({ type: 'element.delete', id })))

  let dropped = 0
  back.add(newSince(now(), then, 'diagrams').map((id) => ({ type: 'diagram.delete', id })))
  // Runs in the old order, so each index is right when it is used. With a, b, c then and only c
  // now, a goes in at 0 and b at 1, which gives a, b, c.
  for (const [at, id] of then.order.diagrams.entries()) {
    // The reference is the earlier model here, because its elements and relations were put back
    // above.
    dropped += restoreBoard(back, then.diagrams.get(id)!, at, then)
  }

  const kept = restoreDecisions(back, then)
  for (const list of RECORD_LIST_NAMES) {
    // Marks have their own way whatever their entry in KINDS says. Lists whose restore is not
    // 'rows' are passed over.
    if (list === 'checkMarks') restoreMarks(back, then)
    else if (KINDS[list].restore === 'rows') restoreRows(back, then, list as PlainList)
  }

  const comments = commentList(then).filter(({ about }) => holdsCommentable(now(), about))
  back.add(commentsToCommands(now(), comments).filter(({ type }) => type !== 'comment.take'))
  // A citation whose record did not come back is left out rather than added without its subject.
  const citations = citationList(then).filter(({ about }) => holds(now(), about))
  back.add(citationsToCommands(now(), citations).filter(({ type }) => type !== 'citation.remove'))
  const { by, order } = recordsIn(then, 'evaluations')
  back.add(
    listToCommands(
      now(),
      'evaluations',
      order.map((id) => by.get(id)!),
    ),
  )
  return { dropped, kept }
}

function elementsBack(now: Model, then: Model): Command[] {
  return then.order.elements.flatMap((id, at): Command[] => {
    const element = then.elements.get(id)!
    const held = now.elements.get(id)
    if (!held) return [{ type: 'element.create', element, at }]
    // Narrowed before it is counted, so an element that differs only outside ELEMENT_FIELDS gives
    // no command.
    const patch = only(ELEMENT_FIELDS, replacement(held, element))
    return Object.keys(patch).length > 0 ? [{ type: 'element.update', id, patch }] : []
  })
}

function relationsBack(now: Model, then: Model): Command[] {
  return then.order.relations.flatMap((id, at): Command[] => {
    const relation = then.relations.get(id)!
    const held = now.relations.get(id)
    if (!held) return [{ type: 'relation.create', relation, at }]
    return same(held, relation) ? [] : [{ type: 'relation.update', id, patch: replacement(held, relation) }]
  })
}

function newSince(now: Model, then: Model, list: 'diagrams' | 'elements' | 'relations'): readonly string[] {
  return now.order[list].filter((id) => !then[list].has(id))
}

/** Answers how many decisions are locked and stay as they are. */
function restoreDecisions(back: PutBacks, then: Model): number {
  // Read once, before the removals below, so the locks can still be looked up when the kept ones
  // are counted.
  const held = decisionsOf(back.model())
  // A decision that is gone now counts as differing too, since nothing is held to compare it with.
  const differing = decisionList(then).filter((decision) => !same(held.get(decision.id), decision))
  const added = decisionList(back.model()).filter(({ id }) => !decisionsOf(then).has(id))
  const stays = (decision: Decision | undefined) => decision !== undefined && isAdrLocked(decision)

  back.add(added.filter((decision) => !stays(decision)).map(({ id }) => ({ type: 'decision.remove', id })))
  back.add(
    differing
      .filter(({ id }) => !stays(held.get(id)))
      .map(({ id }) => rowBack(then, 'decisions', id, held.get(id))),
  )
  // Counts only locked decisions that a restore would have touched. If d1 was changed and locked,
  // d2 is locked but the same, and d3 is new and locked, the answer is 2.
  return [...differing.map(({ id }) => held.get(id)), ...added].filter(stays).length
}

function restoreRows(back: PutBacks, then: Model, list: PlainList): void {
  const { by, order } = recordsIn(then, list)
  const held = recordsIn(back.model(), list)
  // Removing comes before adding, so that the old indexes fit. From x, c back to a, b, c: x goes,
  // a is added at 0 and b at 1.
  back.add(held.order.filter((id) => !by.has(id)).map(plainCommands(list).remove))
  back.add(
    order
      .filter((id) => !same(held.by.get(id), by.get(id)))
      .map((id) => rowBack(then, list, id, held.by.get(id))),
  )
}

/** A record that is gone comes back to its old place in the list. */
function rowBack(
  then: Model,
  list: PlainList,
  id: string,
  held: { readonly id: string } | undefined,
): Command {
  const { by, order } = recordsIn(then, list)
  // The id must be one of the earlier model's list; callers take it from there or check it first.
  const wanted = by.get(id)!
  const say = plainCommands(list)
  return held
    ? say.update(id, replacement(held, wanted))
    : { ...say.add(wanted as never), at: order.indexOf(id) }
}

/** A mark of a check that can no longer be marked does not come back. */
function restoreMarks(back: PutBacks, then: Model): void {
  const held = checkMarksOf(back.model())
  const wanted = [...checkMarksOf(then)].filter(([, { check }]) => isMarkable(check))
  const coming = new Map(wanted.filter(([id, mark]) => !same(held.get(id), mark)))
  // A mark that differs is removed here and added again below. One whose check can no longer be
  // marked, but which both models hold, is in neither group and stays.
  const leaving = [...held.keys()].filter((id) => coming.has(id) || !checkMarksOf(then).has(id))
  back.add(leaving.map((id) => ({ type: 'checkMark.remove', id })))
  back.add([...coming.values()].map((mark) => ({ type: 'checkMark.add', mark })))
}

function holds(model: Model, { kind, id }: RecordReference): boolean {
  // A kind without a list counts as not held.
  const list = listOfKind(kind)
  return list !== undefined && recordsIn(model, list).by.has(id)
}
