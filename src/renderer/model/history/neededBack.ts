import { apply } from '../allCommands/applyCommand.ts'
import { type Command, partsOf } from '../commands/command.ts'
import { KINDS, RECORD_LIST_NAMES, type RecordListName } from '../kinds/recordLists.ts'
import { type Model, recordsIn } from '../kinds/workingModel.ts'
import { textsIn } from '../lists/plainData.ts'
import { putBacks } from './putBacks.ts'

/** Two states of a scope: what the commands were made on, and what others have made of it since. */
interface Since {
  readonly began: Model
  readonly now: Model
}

/** Puts back the records that these commands name and others have removed, with their lines, cards and comments. */
export function neededBack(commands: readonly Command[], { began, now }: Since): readonly Command[] {
  const named = new Set(textsIn(commands))
  const goneFrom = (list: RecordListName) => {
    const held = recordsIn(now, list).by
    return recordsIn(began, list).order.filter((id) => !held.has(id))
  }
  const needed = RECORD_LIST_NAMES.flatMap((list) =>
    goneFrom(list)
      .filter((id) => named.has(id))
      .map((id) => ({ type: REMOVED_BY[list] ?? `${KINDS[list].kind}.remove`, id })),
  )
  if (needed.length === 0) return []

  // A line to an element that stays away does not come back.
  const away = goneFrom('elements').filter((id) => !named.has(id))
  let model = began
  const undoing = [...away.map((id) => ({ type: 'element.delete', id })), ...needed].map((removal) => {
    const answer = apply(model, removal)
    if (!answer.ok) return []
    model = answer.model
    // One by one, so that what no longer finds its place keeps none of the others away.
    return partsOf(answer.inverse)
  })
  const back = putBacks(now)
  for (const commandsBack of undoing.slice(away.length).toReversed()) back.add(commandsBack)
  return back.commands
}

const REMOVED_BY: { readonly [L in RecordListName]?: string } = {
  comments: 'comment.take',
  diagrams: 'diagram.delete',
  elements: 'element.delete',
  relations: 'relation.delete',
}
