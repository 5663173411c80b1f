import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { type TechnologyRow, technologyRows } from '#renderer/model/registers/technologyRows.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { masterSaid } from './registerList.ts'
import { treeSeen } from './treeSeen.ts'

export function technologyList(
  { kind, query }: CallArguments<'technology.list'>,
  window: AgentWindow,
): AgentAnswer {
  const { index, findings, today } = treeSeen(window)
  const rows = technologyRows(index, findings(), today).filter(
    (row) => (!kind || row.kind === kind) && matchesQuery(query ?? '', wordsOf(row)),
  )
  return json({ some: rows.map(technologyLine) })
}

const wordsOf = ({ name, id, master, maintainers }: TechnologyRow) => [
  name,
  id,
  master,
  ...maintainers.map((unit) => unit.name),
]

function technologyLine(row: TechnologyRow): object {
  const { id, kind, name, master, declarations, drawnIn, outside, party, findings } = row
  const { shared = false, maintainers, consumers, realisedBy } = row
  const { platformArchetype, realises, hosts, partOf, service } = row
  return {
    id,
    kind,
    name,
    ...masterSaid(master),
    declarations,
    drawnIn,
    outside,
    party,
    ...(kind === 'platformService'
      ? { shared, maintainers, consumers, realisedBy }
      : { platformArchetype, realises, hosts, partOf, service }),
    findings: findings.map(({ key }) => key),
  }
}
