import { TOOLS } from '#shared/agentTools/toolList.ts'
import type { ToolName } from '#shared/agentTools/toolNames.ts'
import type { ToolSpec } from '#shared/agentTools/toolSpec.ts'

/** A tool as a method of `bk`. */
export interface ScriptMethod {
  /** Empty for a method on `bk` itself. */
  readonly area: string
  readonly method: string
  /** As a script writes it after "bk.". */
  readonly name: string
  readonly tool: ToolSpec
  /** Why a script may not call it. */
  readonly notInScript?: string
}

/** Where the first word of a tool's name is not the area itself. */
const AREA_OF = new Map(
  Object.entries({
    aspect: 'aspects',
    aspectScale: 'aspectScales',
    assignment: 'assignments',
    block: 'blocks',
    cause: 'causes',
    citation: 'citations',
    comment: 'comments',
    connection: 'connections',
    decision: 'decisions',
    diagram: 'diagrams',
    element: 'elements',
    evaluation: 'evaluations',
    experiment: 'experiments',
    function: 'functions',
    image: 'images',
    interface: 'interfaces',
    milestone: 'milestones',
    observation: 'observations',
    operatingRule: 'operatingRules',
    person: 'people',
    plan: 'plans',
    posterItem: 'posterItems',
    principle: 'principles',
    relation: 'relations',
    reportingLine: 'reportingLines',
    responsibility: 'responsibilities',
    role: 'roles',
    scope: 'scopes',
    solution: 'solutions',
    unitType: 'unitTypes',
  }),
)

type Named = readonly [area: string, method: string]

/** The tools whose method is not named after them. */
const EXCEPTIONS: { readonly [Name in ToolName]?: Named } = {
  connect: ['connections', 'add'],
  'connections.remove': ['connections', 'removeMany'],
  'connections.update': ['connections', 'updateMany'],
  'merge.plan': ['preview', 'merge'],
  'move.plan': ['preview', 'move'],
  'platform.report': ['reports', 'platform'],
  'principleGroups.set': ['principles', 'setGroups'],
  'service.report': ['reports', 'service'],
  align: ['canvas', 'align'],
  distribute: ['canvas', 'distribute'],
  focus: ['canvas', 'focus'],
  group: ['canvas', 'group'],
  moveBy: ['canvas', 'moveBy'],
  placeNextTo: ['canvas', 'placeNextTo'],
  search: ['', 'search'],
  ungroup: ['canvas', 'ungroup'],
}

/** The tools without a method, and what does their work. */
export const ABSENT: { readonly [Name in ToolName]?: string } = {
  batch: 'A script is the batch: its changes are tried together and land as one step for each scope.',
  undo: 'A script lands nothing to take back: discard the simulation instead of running it.',
}

const WRITES_THE_TREE =
  'The tree of scopes is changed one scope at a time, each its own step outside any trial: use the plain tool, or call.'
const WRITES_THE_REGISTER =
  "The people register is outside a scope's history and cannot be tried on a copy: use the plain tool, or call."
const NEEDS_THE_SCREEN = 'It needs the screen, which a script does not have: use the plain tool, or call.'
const ABOUT_THE_APP =
  "It is about the app on the person's screen and not about the model: use the plain tool, or call."

const NOT_IN_SCRIPTS: { readonly [Name in ToolName]?: string } = {
  'app.current': ABOUT_THE_APP,
  'app.open': ABOUT_THE_APP,
  'diagram.render': 'It answers a picture, and a script answers data: use the plain tool, or call.',
  'diagram.route': NEEDS_THE_SCREEN,
  'diagram.tidy': NEEDS_THE_SCREEN,
  focus: NEEDS_THE_SCREEN,
  'image.upload':
    'A picture is kept beside the model and not in it, so it cannot be tried: use the plain tool, or call.',
  'observation.move':
    'A move always writes two scopes, and a script tries each scope on its own: use the plain tool, or call.',
  'person.add': WRITES_THE_REGISTER,
  'person.leave': WRITES_THE_REGISTER,
  'person.takeBackLeaving': WRITES_THE_REGISTER,
  'project.save': 'A script saves nothing: what it changes lands with run. Use the plain tool, or call.',
  'scope.create': WRITES_THE_TREE,
  'scope.move': WRITES_THE_TREE,
  'scope.remove': WRITES_THE_TREE,
  'scope.update': WRITES_THE_TREE,
  'session.end': ABOUT_THE_APP,
  'session.start': ABOUT_THE_APP,
}

/** In the order in which agents are told of the tools. */
export const SCRIPT_METHODS: readonly ScriptMethod[] = TOOLS.flatMap((tool) => {
  const name = tool.name as ToolName
  if (ABSENT[name] !== undefined) return []
  const [area, method] = EXCEPTIONS[name] ?? namedAfter(name)
  const notInScript = NOT_IN_SCRIPTS[name]
  return [
    {
      area,
      method,
      name: area === '' ? method : `${area}.${method}`,
      tool,
      ...(notInScript !== undefined && { notInScript }),
    },
  ]
})

function namedAfter(tool: string): Named {
  const [noun = '', method = ''] = tool.split('.')
  return [AREA_OF.get(noun) ?? noun, method]
}

const BY_NAME = new Map(SCRIPT_METHODS.map((method) => [method.name, method]))

export function scriptMethod(name: string): ScriptMethod | undefined {
  return BY_NAME.get(name)
}

/** Moving things on a sheet writes its stored places. */
export function changesSomething({ tier, onASheet }: ToolSpec): boolean {
  return tier === 'write' || (tier === 'see' && onASheet !== 'read')
}
