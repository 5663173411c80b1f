import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { isMarkable } from '#renderer/model/checks/checkCatalogue.ts'
import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { type Checked, checkMarkFor, type KeptMark } from '#renderer/model/findings/checkMarks.ts'
import { checkMarkScope, keepsSubject } from '#renderer/model/findings/checkMarkScope.ts'
import type { FindingFix } from '#renderer/model/findings/findingFixes.ts'
import { findingCheck } from '#renderer/model/findings/findingKeys.ts'
import { checkMarkId } from '#renderer/model/kinds/checkMark.ts'
import { checkMarksOf, fromArrays, type Model } from '#renderer/model/kinds/workingModel.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import type { OpenModel } from '#renderer/model/repositories/openScope.ts'
import { refusalKey, type ScopeChange, type Written } from '#renderer/model/repositories/writeInScope.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

interface MarkingGiven {
  readonly index: TreeIndex
  readonly marks: readonly KeptMark[]
  readonly today: string
  /** The scope that is open at this moment, whose changes go through its session. */
  open(): (OpenModel & { readonly scope: string }) | undefined
  writable(scope: string): boolean
  writeIn(scope: string, change: ScopeChange): Promise<Written>
  /** Told the text key of what did not land. */
  onRefused(key: string): void
}

/** Accepts findings as intended, and puts others right, in whichever scope keeps them. */
export interface CheckMarking {
  readonly marks: readonly KeptMark[]
  mayChange(scope: string): boolean
  /** The scope that would keep the mark; nothing where the finding has to be put right, or may not be marked. */
  markableIn(found: Checked): string | undefined
  /** Each answers the marks that this very call wrote or removed. */
  markAll(found: readonly Checked[], reason: string): Promise<readonly KeptMark[]>
  takeBackAll(marks: readonly KeptMark[]): Promise<readonly KeptMark[]>
  /** As they were, with their own day and reason. */
  putBackAll(marks: readonly KeptMark[]): Promise<readonly KeptMark[]>
  /** Answers what puts it back, once it has landed. */
  write(fix: FindingFix): Promise<FindingFix | undefined>
}

export function checkMarking(given: MarkingGiven): CheckMarking {
  const { index, marks, today, writable, writeIn, onRefused } = given

  function keptIn({ finding, checkedIn }: Checked): string | undefined {
    const open = given.open()
    return open && keepsSubject(open.indexed(), finding)
      ? open.scope
      : checkMarkScope(index, finding, checkedIn)
  }

  function markableIn(found: Checked): string | undefined {
    const scope = isMarkable(findingCheck(found.finding)) ? keptIn(found) : undefined
    return scope !== undefined && writable(scope) ? scope : undefined
  }

  /** Lands what the scope as it stands now asks for; answers what takes it back. */
  async function land(
    scope: string,
    change: (model: Model) => Command | undefined,
  ): Promise<Command | undefined> {
    if (!writable(scope)) return undefined
    let back: Command | undefined
    const commandFor = (model: Model) => {
      const command = change(model)
      const answer = command && apply(model, command, { guarded: true })
      back = answer?.ok ? answer.inverse : undefined
      return command
    }
    const open = given.open()
    if (open?.scope === scope) {
      const command = commandFor(open.indexed())
      return command && open.dispatch(command) !== undefined ? back : undefined
    }
    const written = await writeIn(scope, ({ model }) => {
      const command = commandFor(fromArrays(model))
      return command && [command]
    })
    const refused = refusalKey(written)
    if (refused !== undefined) onRefused(refused)
    return written.ok ? back : undefined
  }

  /** What a colleague did meanwhile is left as it is, and keeps nothing else from landing. */
  async function change(wanted: readonly KeptMark[], how: 'add' | 'remove'): Promise<readonly KeptMark[]> {
    const landed: KeptMark[] = []
    for (const [scope, kept] of grouped(wanted, (each) => [each.scope])) {
      let left: readonly KeptMark[] = []
      const back = await land(scope, (model) => {
        const held = checkMarksOf(model)
        left = kept.filter(({ mark }) => held.has(checkMarkId(mark)) === (how === 'remove'))
        const commands = left.map(({ mark }) =>
          how === 'add'
            ? { type: 'checkMark.add', mark }
            : { type: 'checkMark.remove', id: checkMarkId(mark) },
        )
        return commands.length === 0 ? undefined : transaction(commands)
      })
      if (back) landed.push(...left)
    }
    return landed
  }

  return {
    marks,
    mayChange: writable,
    markableIn,
    markAll(found, reason) {
      const wanted = found.flatMap((each): readonly KeptMark[] => {
        const scope = markableIn(each)
        return scope === undefined ? [] : [{ scope, mark: checkMarkFor(each.finding, { on: today, reason }) }]
      })
      return change(wanted, 'add')
    },
    takeBackAll: (kept) => change(kept, 'remove'),
    putBackAll: (kept) => change(kept, 'add'),
    async write({ scope, command }) {
      const back = await land(scope, () => command)
      return back && { scope, command: back }
    },
  }
}
