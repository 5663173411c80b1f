import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'
import type { Screen } from '#shared/places/screen.ts'

import { scopesIn } from '../reads/treeSeen.ts'
import type { AgentSession } from '../session/agentSession.ts'
import { NO_SOURCE } from '../session/noSource.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { onlyHomeOf } from '../writes/onlyHomeOf.ts'

const HINT =
  'Nothing is open: reads with `scope` set are answered from where the work is kept; app.open opens a scope for everything else.'

/** What the person sees, and how the agent stands with them. */
export function currentScreen({ session, shell }: AgentWindow, more: object = {}): AgentAnswer {
  const screen = shell?.screen() ?? screenWithout(session)
  // After a move to another scope the call still holds the session of the one before.
  const here = session?.scope === screen.open?.path ? session : undefined
  const tree = session?.tree ?? shell?.tree
  return json({
    ...screen,
    activeDiagramId: here?.activeDiagramId(),
    revision: here?.revision(),
    scopes: tree && scopesIn(tree).length,
    agent: { client: shell?.client(), ...shell?.driving.current() },
    hint: screen.open ? undefined : hintWithout(screen, shell),
    ...more,
  })
}

function hintWithout({ home }: Screen, shell: AgentWindow['shell']): string {
  if (shell?.sourceNeeded()) return `Nothing can be read or changed: ${NO_SOURCE}.`
  return home ? `${HINT} Now ${onlyHomeOf(home.path)}.` : HINT
}

/** The open scope, where the app runs without a window. */
function screenWithout(session: AgentSession | undefined): Screen {
  if (!session) return {}
  const model = session.indexed()
  const view = model.diagrams.get(session.activeDiagramId())
  const { id = '', name = '', kind = '' } = view ?? {}
  return { open: { path: session.scope, name: model.name, ...(view && { view: { id, name, kind } }) } }
}
