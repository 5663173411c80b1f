import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import { decisionsOf, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'

import { decisionReach } from '../reads/recordLines.ts'
import { type AgentWindow, type ReadView, viewAt } from '../session/toolView.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'

const SCHEME = 'tolmar://'
const MIME_TYPE = 'text/markdown'

/** The documents of the open scope: the descriptions of its elements, and its decisions with those above. */
export function listResources({ session }: AgentWindow): AgentAnswer {
  if (!session) return json({ resources: [] })
  const { elements, decisions = [] } = storedForm(session.indexed())
  const prefix = `${SCHEME}${session.scope && `${session.scope}/`}`
  const decisionLine = (decision: Decision, isAbove: boolean) => ({
    uri: `${prefix}decision/${decision.id}`,
    name: `${formatAdrNumber(decision.number)} ${decision.title}`,
    mimeType: MIME_TYPE,
    description: `A ${decisionReach(decision, isAbove)} decision record, ${decision.status}.`,
  })
  return json({
    resources: [
      ...elements
        .filter(({ description }) => description?.trim())
        .map(({ id, name, kind }) => ({
          uri: `${prefix}element/${id}/description`,
          name,
          mimeType: MIME_TYPE,
          description: `The documentation of ${name} (${kind}).`,
        })),
      ...session.ancestorDecisions().map((decision) => decisionLine(decision, true)),
      ...decisions.map((decision) => decisionLine(decision, false)),
    ],
  })
}

/** Read from its end, since a scope may be called "element" or "decision". */
const ADDRESS = /^tolmar:\/\/(?:(.+)\/)?(?:element\/([^/]+)\/description|decision\/([^/]+))$/

/** One document, of the open scope or any other. */
export async function readResource(args: unknown, window: AgentWindow): Promise<AgentAnswer> {
  const uri = String(isPlainRecord(args) ? args.uri : undefined)
  const [found, scope, element, decision = ''] = ADDRESS.exec(uri) ?? []
  if (found === undefined) return refused('agent.unknownId', uri)

  // An address of the organisation names no scope, and neither does one that means the scope that is open.
  const paths = scope === undefined ? new Set([window.session?.scope ?? '', '']) : [scope]
  for (const path of paths) {
    const view = await viewAt(path, window)
    if (!view) return refused('agent.unknownScope', scopeSaid(path))
    const text = element === undefined ? decisionText(decision, view) : descriptionOf(element, view)
    if (text !== undefined) return json({ contents: [{ uri, mimeType: MIME_TYPE, text }] })
  }
  return refused('agent.unknownId', uri)
}

function descriptionOf(id: string, { model }: ReadView): string | undefined {
  const element = model.elements.get(id)
  return element && (element.description ?? '')
}

function decisionText(id: string, { model, ancestorDecisions }: ReadView): string | undefined {
  const decision = decisionsOf(model).get(id) ?? ancestorDecisions.find((each) => each.id === id)
  if (!decision) return undefined
  const { number, title, status, date, body } = decision
  return `# ${title}\n\n*${formatAdrNumber(number)} · ${status} · ${date}*\n\n${body}`
}
