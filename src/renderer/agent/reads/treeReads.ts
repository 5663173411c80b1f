import type { Calls } from '../calls/call.ts'
import { blocksList, evaluationRead } from './blockReads.ts'
import { checksList } from './checksList.ts'
import { principleRead, principlesList, principlesSuggest } from './principleReads.ts'
import { registerList } from './registerList.ts'
import { reportingLinesList } from './reportingLinesList.ts'
import { scopesList } from './scopesList.ts'
import { technologyList } from './technologyList.ts'
import { topicsList } from './topicReads.ts'

export const treeReads = {
  'blocks.list': { anywhere: blocksList },
  'checks.list': { anywhere: checksList },
  'evaluation.read': { anywhere: evaluationRead },
  'principle.read': { anywhere: principleRead },
  'principles.list': { anywhere: principlesList },
  'principles.suggest': { anywhere: principlesSuggest },
  'register.list': { anywhere: registerList },
  'reportingLines.list': { anywhere: reportingLinesList },
  'scopes.list': { anywhere: scopesList },
  'technology.list': { anywhere: technologyList },
  'topics.list': { anywhere: topicsList },
} satisfies Calls
