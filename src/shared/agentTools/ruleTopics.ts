import { json, refused } from './agentAnswer.ts'
import type { AgentAnswer } from './agentAnswer.ts'
import { readArguments } from './checkArguments.ts'
import { TOOLS } from './toolList.ts'
import { appTools } from './tools/appTools.ts'

interface Rule {
  /** What it is about, in one sentence. */
  readonly about: string
  readonly text: string
}

export const RULE_TOPICS = ['scope', 'ifRevision', 'person', 'paging', 'batch', 'sheet'] as const

/** What many tools share, said once. */
const TOPICS: { readonly [Topic in (typeof RULE_TOPICS)[number]]: Rule } = {
  scope: {
    about: 'The scope a tool answers for, which every tool but a few takes.',
    text: [
      'scope is the path of the scope to answer for: "" is the organisation, and a path such as "retail/payments" a scope filed under another. scopes.list says which there are.',
      'Left out, it is the scope open in the app, where one is.',
      'A read over another scope is answered from its stored document. A change, a picture, undo, and the lists of the session (activity.list, images.list) need that scope open, and are refused with agent.scopeNotOpen otherwise; app.open opens it.',
      'A tool about the whole tree, the register of people, the tree of scopes or the app itself takes no scope. Where checks.list, views.list, assignments.list and evaluation.read take one, it is a filter, or the scope that they are about.',
    ].join(' '),
  },
  ifRevision: {
    about: 'The guard every change takes against a scope that moved on.',
    text: [
      "Every change answers with the scope's revision, a counter that moves with every step; project.current and activity.list say it too.",
      'Pass it back as ifRevision, and the call does not land on a scope that somebody moved on since you read it: it is refused with agent.stale, and nothing has changed. Read again, and decide again.',
      "A batch takes one for the whole batch, and a step's own is held to the revision the batch started from.",
      'A dry run of a batch answers the revision that it was tried against: pass that to the batch that lands it.',
      "The register of people and the tree of scopes are outside of a scope's history and take none.",
    ].join(' '),
  },
  person: {
    about: 'A field that names a person.',
    text: [
      'An owner, who saw an observation, who proposed a decision, a signer: such a field takes a person of the register as { "person": id }, with the id from people.list.',
      'Where nobody in the register is meant it takes text: a name, initials, a team.',
      'Somebody who is missing in the register is added with person.add, which first looks for the four signs of a duplicate.',
      'A picked person is answered by name, or by pseudonym where the organisation says so, and never by address.',
    ].join(' '),
  },
  paging: {
    about: 'How a list read answers a page, and goes on.',
    text: [
      'Every list read answers a page of at most limit rows; each list has a number of its own when you name none, and a most. total says how many rows there are, and shown how many came.',
      'While there are more, the answer has next: pass it back as cursor, with the same other arguments.',
      'fields keeps only the fields named of each row, and its id. A cursor from another question is refused.',
      'Where the list changed between two pages, the next page starts after the row that the last one ended on and says "moved": true. What was added or removed before that row is not in the pages you read. Where that row is gone, the call is refused with agent.pageMoved: ask again without cursor.',
    ].join(' '),
  },
  batch: {
    about: 'Several changes as one step: references, a dry run, the guard and the cap.',
    text: [
      'batch lands its steps as one undo step, all or nothing, each built on the model the steps before it left.',
      'Any value in the args of a step may be a reference, { "$ref": "steps[n].field" }, and deeper with ".field" and "[i]": n is the place of an earlier step, counted from 0, and the value stands in its answer. So a step names the id that an earlier one made: { "$ref": "steps[0].id" }.',
      'A reference to the step itself, to a later one, to one that is not there or to a field that was not answered is refused with agent.badReference.',
      'dryRun true builds and checks every step, and answers what each would answer and what would change; nothing lands.',
      'ifRevision guards the whole batch (rules.read ifRevision).',
      'At most 200 steps (agent.tooManySteps).',
      'A step for another scope, a tool that draws, looks or asks the session, and the tools of the tree and of the register are not batched.',
    ].join(' '),
  },
  sheet: {
    about: "A business sheet's functions and the tree, and placing a sheet's poster.",
    text: [
      'A function of a business sheet (an area, a grouping or a capability) is joined to the tree of scopes in three ways; tell them apart.',
      'Who answers for it is a unit: relation.add with type assigned, from the unit to the function, in the scope that defines the function.',
      'Which domain it is handed to is what the organisation intends, from above: element.update with scopes on the definition, in the scope that defines it, naming scopes below that one.',
      'Which domain took it up is what the domain itself says, from below: function.claim in the scope of the domain. That makes a local copy of the function on its sheet, under which the domain files its own capabilities.',
      'Handing on and taking up are two statements by two scopes: neither writes the other.',
      'element.describe of a function says both, as domains and claimedBy. A function that nobody handed on and no domain took up is not yet mapped (checks.list).',
      "A sheet's poster is placed with the tools of a board and needs no screen, since its sizes are fixed.",
      'element.place, moveBy, placeNextTo, align and distribute move its blocks: an area, the journey by its id, and the column of stakeholders as "rail". A tile takes a cell. diagram.tidy is First layout. diagram.inspect says where everything is and what overlaps, and nothing mends an overlap by itself.',
      'A tile is moved to another area with element.update and parentId, which is a fact on every view. A place, a label and a free note or picture (posterItem.add) are of this view only.',
      "A label on a tile (diagram.update with labels) is a choice of what is shown: taking one off ends nobody's assignment.",
    ].join(' '),
  },
}

/** The longer rules of single tools. */
export const TOOL_RULES: ReadonlyMap<string, string> = new Map(
  TOOLS.flatMap(({ name, rules }) => (rules ? [[name, rules.join(' ')] as const] : [])),
)

/** All that an agent can read up on, by the name it asks for. */
export const RULES: ReadonlyMap<string, Rule> = new Map([
  ...Object.entries(TOPICS),
  ...[...TOOL_RULES].map(([name, text]) => [name, { about: `The tool ${name}.`, text }] as const),
])

/** Answers "rules.read", which needs neither a scope nor a screen. */
export function readRules(args: unknown): AgentAnswer {
  const read = readArguments(appTools['rules.read'].inputSchema, args)
  if ('complaint' in read) return refused('agent.badArguments', read.complaint)

  const { about } = read.args
  if (about === undefined || about === null) {
    const topics = RULE_TOPICS.map((topic) => ({ about: topic, is: TOPICS[topic].about }))
    return json({ topics, tools: [...TOOL_RULES.keys()] })
  }
  const rule = RULES.get(about)
  if (rule) return json({ about, text: rule.text })
  return refused('agent.unknownId', `no rules about ${about}: rules.read without about lists what there is`)
}
