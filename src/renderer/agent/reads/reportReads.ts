import type { Element } from '#renderer/model/kinds/element.ts'
import type { ElementKind } from '#renderer/model/kinds/elementKinds.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { platformReport } from '#renderer/model/technology/platformReport.ts'
import type { ReportEnd } from '#renderer/model/technology/reportEnds.ts'
import { serviceReport } from '#renderer/model/technology/serviceReport.ts'
import {
  technologyElsewhere,
  withTechnologyElsewhere,
} from '#renderer/model/treeIndex/technologyElsewhere.ts'
import { type AgentAnswer, type AgentRefusal, json, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { ReadView } from '../session/toolView.ts'
import { elementAsked } from './landscapeReads.ts'

export function platformReportRead(
  { platformId }: CallArguments<'platform.report'>,
  view: ReadView,
): AgentAnswer {
  const element = elementOfKind(platformId, 'platform', view)
  if ('refusal' in element) return element
  const report = platformReport(...reportedFrom(view, element.id))!
  const { id, name, platformArchetype } = report.platform
  return json({
    ...report,
    platform: { id, name, platformArchetype },
    children: report.children.map(endLine),
    standsOn: report.standsOn.map(endLine),
    hosted: report.hosted.map(endLine),
    users: report.users.map(endLine),
    standing: report.standing.map(({ end, how, via }) => ({ ...endLine(end), how, via })),
    landings: report.landings.map(({ relation, source, target, on, partOf }) => ({
      id: relation.id,
      source: endLine(source),
      target: endLine(target),
      on: endLine(on),
      protocol: relation.protocol,
      technology: relation.technology,
      partOf,
    })),
  })
}

export function serviceReportRead(
  { serviceId }: CallArguments<'service.report'>,
  view: ReadView,
): AgentAnswer {
  const element = elementOfKind(serviceId, 'platformService', view)
  if ('refusal' in element) return element
  const report = serviceReport(...reportedFrom(view, element.id))!
  const { id, name, shared, retiredOn } = report.service
  return json({
    ...report,
    service: { id, name, shared, retiredOn },
    maintainers: report.maintainers.map(endLine),
    realisedBy: report.realisedBy.map(endLine),
    consumers: report.consumers.map(({ relationId: _row, ...consumer }) => endLine(consumer)),
    comesWithHosting: report.comesWithHosting.map(endLine),
    stranded: report.stranded.map((consumer) => consumer.id),
  })
}

const endLine = ({ where: scope, ...end }: ReportEnd) => ({ ...end, scope })

function elementOfKind(id: string | null, kind: ElementKind, view: ReadView): Element | AgentRefusal {
  const element = elementAsked(id, view)
  if ('refusal' in element || element.kind === kind) return element
  return refused('agent.badArguments', `${element.id} is a ${element.kind}, not a ${kind}`)
}

/** As the report pages read it, but with the paths of scopes in place of their names. */
function reportedFrom({ scope, model, tree, today: day }: ReadView, id: string) {
  const { elements, relations } = storedForm(model)
  const index = tree.index()
  const all = withTechnologyElsewhere({ index, scope, elements })
  const others = technologyElsewhere({ index, scope, elements: all, nameOf: (path) => path })
  return [{ elements: all, relations }, id, { ...others, day }] as const
}
