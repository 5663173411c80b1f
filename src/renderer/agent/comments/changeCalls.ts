import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { aboutArgument } from './aboutArgument.ts'

/** More of one record's history nobody reads at once. */
const MOST_CHANGES = 100

/** What happened to one record, here or in another scope, the newest first. */
export async function listChanges(
  { about: asked, scope }: CallArguments<'changes.list'>,
  { session }: AgentWindow,
): Promise<AgentAnswer> {
  if (!session) return refused('agent.noProject')
  const elsewhere = typeof scope === 'string' && scope !== session.scope ? scope : undefined
  const { kind, id } = asked ?? {}
  // Only the open scope can turn a label into the id.
  const about = elsewhere !== undefined && kind && id ? { kind, id } : aboutArgument(asked, session.indexed())
  if ('refusal' in about) return about
  const held = await session.changesOf?.(about, elsewhere, MOST_CHANGES)
  if (!held) return json({ about, kept: false, changes: [] })

  const { changes, more } = held
  return json({
    about,
    kept: true,
    changes: changes.map(({ at, by, via, what }) => ({ at: new Date(at).toISOString(), by, via, what })),
    ...(more && { more }),
  })
}
