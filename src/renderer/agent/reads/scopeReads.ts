import type { Calls } from '../calls/call.ts'
import { decisionRead, decisionsList } from './decisionReads.ts'
import {
  connectionsList,
  currentProject,
  diagramsList,
  elementDescribe,
  elementsList,
  roadmapCheck,
} from './landscapeReads.ts'
import { planRead, plansList } from './planReads.ts'
import { projectExport } from './projectExport.ts'
import { referencesList } from './referencesList.ts'
import { platformReportRead, serviceReportRead } from './reportReads.ts'
import { search } from './search.ts'

export const scopeReads = {
  'connections.list': { read: connectionsList },
  'decision.read': { read: decisionRead },
  'decisions.list': { read: decisionsList },
  'diagrams.list': { read: diagramsList },
  'element.describe': { read: elementDescribe },
  'elements.list': { read: elementsList },
  'plan.read': { read: planRead },
  'plans.list': { read: plansList },
  'platform.report': { read: platformReportRead },
  'project.current': { read: currentProject },
  'project.export': { read: projectExport },
  'references.list': { read: referencesList },
  'roadmap.check': { read: roadmapCheck },
  search: { read: search },
  'service.report': { read: serviceReportRead },
} satisfies Calls
