import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { registerReading } from '#renderer/model/registers/registerRecords.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { treeSeen } from './treeSeen.ts'

export function registerList({ query }: CallArguments<'register.list'>, window: AgentWindow): AgentAnswer {
  const { index, findings, today } = treeSeen(window)
  const { record } = registerReading(index, findings(), today)
  const entries = index
    .register()
    .filter(({ id, name, master }) => matchesQuery(query ?? '', [name, id, master]))
  return json({
    some: entries.map((entry) => {
      const { id, name, master, declarations, drawnIn, outside, partyId, conflict, stale } = entry
      return {
        id,
        name,
        ...masterSaid(master),
        declarations,
        drawnIn,
        outside,
        partyId,
        conflict,
        ...(stale.length > 0 && { stale }),
        findings: record(entry).findings.map(({ key }) => key),
      }
    }),
  })
}

/** The path of the organisation is empty, which alone could be taken for nothing. */
export function masterSaid(master: string | undefined): object {
  return { master, ...(master === ROOT_SCOPE && { masterIsOrganisation: true }) }
}
