/*
 * Turns a batch of cells, each naming a role and a responsibility, into one transaction. The whole
 * batch is checked first; then the cells are folded in order over a map of each role's duties, so
 * several cells of one role build on each other. The answer tells which cells changed and how many
 * did not, with findings on accountability judged over the roles as they would stand afterwards.
 */
import { transaction } from '#renderer/model/commands/command.ts'
import type { Duty, Role } from '#renderer/model/kinds/role.ts'
import { dutiesWith, dutyOf, sameDuty } from '#renderer/model/organisation/duties.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import type { OperatingModel } from '../writes/operatingModelSeen.ts'
import { wrong } from '../writes/wrong.ts'
import { accountabilityFinding } from './modelLines.ts'
import { sourceOf, unkeptBeside } from './roleCalls.ts'

type Cell = NonNullable<CallArguments<'raci.set'>['cells']>[number]

const MOST_CELLS = 500
const BESIDE = ['alsoResponsible', 'certainty', 'source'] as const

/** Sets many parts of roles in responsibilities at once; each role is written once. */
export function setRaciCells(
  args: CallArguments<'raci.set'>,
  operating: OperatingModel,
  view: WriteView,
): Prepared | AgentAnswer {
  const cells = args.cells ?? []
  // The casts to Named below rest on this check, which turns away null and unknown ids.
  const refusal = unkeptBeside(cells, view) ?? cellsRefusal(cells, operating)
  if (refusal) return refusal

  const dutiesOf = new Map(operating.roles.map(({ id, duties }) => [id, duties]))
  // The callback also writes to dutiesOf, so the order of the cells matters: a later cell reads
  // the list an earlier one left.
  const changed = cells.flatMap((cell) => {
    const { roleId, responsibilityId } = cell as Named<Cell>
    const duties = dutiesOf.get(roleId) ?? []
    const next = withCell(duties, cell as Named<Cell>)
    const [before, after] = [duties, next].map((each) => dutyOf({ duties: each }, responsibilityId))
    // A cell that alters nothing yields no entry: of 5 cells with 2 such, set is 3 and unchanged
    // is 2.
    if (sameDuty(before, after)) return []
    dutiesOf.set(roleId, next)
    const fields = after ? BESIDE.filter((field) => before?.[field] !== after[field]) : []
    return [
      {
        roleId,
        responsibilityId,
        raci: after?.raci ?? null,
        was: before?.raci ?? null,
        ...(fields.length > 0 && { fields }),
      },
    ]
  })

  const roles = operating.roles.map((role) => ({ ...role, duties: dutiesOf.get(role.id) ?? role.duties }))
  // A responsibility touched by many cells is judged once, and those of unchanged cells are judged
  // too.
  const findings = [...new Set(cells.map(({ responsibilityId }) => responsibilityId ?? ''))].flatMap((id) => {
    const finding = accountabilityFinding(id, roles)
    return finding ? [{ responsibilityId: id, finding }] : []
  })
  // Three changed cells in one role become a single role.update with its final duties; one update
  // per cell would carry the same list three times.
  return prepared(
    transaction(
      [...new Set(changed.map(({ roleId }) => roleId))].map((id) => ({
        type: 'role.update',
        id,
        patch: { duties: dutiesOf.get(id) },
      })),
    ),
    {
      set: changed.length,
      unchanged: cells.length - changed.length,
      changed,
      ...(findings.length > 0 && { findings }),
    },
  )
}

type Named<Said> = Said & { readonly roleId: string; readonly responsibilityId: string }

/** A letter that is not given stays, and so does what is not said beside it. */
function withCell(duties: readonly Duty[], cell: Named<Cell>): readonly Duty[] {
  const { responsibilityId, raci } = cell
  // Null becomes undefined, the value removeResponsibility also passes to take a part away. A
  // missing raci instead reads the held letter again.
  const letter = raci === undefined ? dutyOf({ duties }, responsibilityId)?.raci : (raci ?? undefined)
  // The result of sourceOf is spread last so that the trimmed source replaces the raw one from the
  // cell.
  return dutiesWith(duties, responsibilityId, letter, { ...cell, ...sourceOf(cell) })
}

/** All that is wrong with the cells is told at once, what is unknown first. */
function cellsRefusal(
  cells: readonly Cell[],
  { roles, responsibilities }: OperatingModel,
): AgentRefusal | undefined {
  if (cells.length === 0) return wrong('"cells" needs at least one cell')
  if (cells.length > MOST_CELLS) return wrong(`${cells.length} cells, the most is ${MOST_CELLS}`)

  const roleOf = new Map(roles.map((role) => [role.id, role]))
  const known = new Set(responsibilities.map(({ id }) => id))
  // Unknown ids are kept apart from other problems, and as a set, so a role missing from ten cells
  // is named once.
  const unknown = new Set<string>()
  const problems: string[] = []
  const met = new Set<string>()
  for (const [at, cell] of cells.entries()) {
    const { roleId, responsibilityId } = cell
    if (roleId === null || responsibilityId === null) {
      return wrong(`cells[${at}]: roleId and responsibilityId name the cell; neither may be null`)
    }
    const role = roleOf.get(roleId)
    if (!role) unknown.add(`role ${roleId}`)
    if (!known.has(responsibilityId)) unknown.add(`responsibility ${responsibilityId}`)
    // Encoding the pair keeps its two ids apart: plain joining would make "a" with "bc" equal "ab"
    // with "c".
    const pair = JSON.stringify([roleId, responsibilityId])
    if (met.has(pair)) problems.push(`cells[${at}]: ${roleId} in ${responsibilityId} is given twice`)
    met.add(pair)
    // Needs the role's record, as the held letter is read from it; a cell of an unknown role is
    // reported for its id only.
    const problem = role && cellProblem(cell as Named<Cell>, role)
    if (problem) problems.push(`cells[${at}]: ${problem}`)
  }
  // One unknown id makes the whole refusal agent.unknownId, with the other problems appended.
  if (unknown.size > 0) return refused('agent.unknownId', [...unknown, ...problems].join('; '))
  return problems.length > 0 ? wrong(problems.join('; ')) : undefined
}

function cellProblem(cell: Named<Cell>, role: Role): string | undefined {
  const { raci, alsoResponsible, certainty, source, responsibilityId } = cell
  if (raci === null) {
    return alsoResponsible || certainty || source ? 'a cell that is cleared says nothing else' : undefined
  }
  // Only undefined counts as unsaid, so a cell with source null and no raci still has something to
  // set.
  if (raci === undefined && BESIDE.every((field) => cell[field] === undefined)) {
    return 'says nothing to set: raci, alsoResponsible, certainty or source'
  }
  // The letter that will stand: the one given, else the one held. With alsoResponsible alone, a
  // held A passes and a held R is refused.
  const letter = raci ?? dutyOf(role, responsibilityId)?.raci
  if (!letter) return `${role.name} has no letter in it: give raci`
  return alsoResponsible && letter !== 'A'
    ? `alsoResponsible is said beside an A, and the letter is ${letter}`
    : undefined
}
