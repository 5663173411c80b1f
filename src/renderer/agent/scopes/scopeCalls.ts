import { isWithinScope, parentScope, ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { ScopeHeader } from '#renderer/model/repositories/describeScopeAt.ts'
import { countsHeld } from '#renderer/model/scopes/holdsOf.ts'
import type { RelevantLink } from '#renderer/model/scopes/relevantTo.ts'
import { isSafeLinkUrl, normaliseLinks } from '#renderer/model/scopes/scopeLinks.ts'
import { type AgentAnswer, type AgentRefusal, json, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments, Calls } from '../calls/call.ts'
import { treeSeen } from '../reads/treeSeen.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { missing, wrong } from '../writes/wrong.ts'
import { scopeRefused } from './agentRefusals.ts'
import type { ScopesView } from './scopesView.ts'

export const scopeCalls = {
  'scope.create': { anywhere: (args, window) => onTree(window, (tree) => createScope(args, tree, window)) },
  'scope.move': { anywhere: (args, window) => onTree(window, (tree) => moveScope(args, tree)) },
  'scope.remove': { anywhere: (args, window) => onTree(window, (tree) => removeScope(args, tree)) },
  'scope.update': { anywhere: (args, window) => onTree(window, (tree) => updateScope(args, tree, window)) },
} satisfies Calls

function onTree({ shell }: AgentWindow, answer: (tree: ScopesView) => Promise<AgentAnswer>) {
  return shell?.scopes ? answer(shell.scopes) : refused('agent.noTree')
}

async function createScope(
  { parent, name, withBoard, topic, servedBy }: CallArguments<'scope.create'>,
  tree: ScopesView,
  window: AgentWindow,
): Promise<AgentAnswer> {
  if (!name?.trim()) return wrong('a scope needs a name')
  const { index } = treeSeen(window)
  const keptIn = index.units().find(({ unit }) => unit.id === servedBy)?.scope
  if (servedBy && keptIn === undefined) return refused('agent.unknownId', `unit ${servedBy}`)
  if (!topic) {
    if (typeof parent !== 'string') return missing('parent')
    if (!(await tree.read(parent))) return scopeRefused('agent.unknownScope', parent)
  }

  const asked = { parent: parent ?? ROOT_SCOPE, name, withBoard: withBoard === true, topic: topic === true }
  const made = await tree.create(asked)
  if ('refusal' in made) return made
  if (!servedBy) return json(made)
  const served = await tree.serve(made.path, servedBy)
  if (!('refusal' in served)) return json({ ...made, servedBy: served })
  const { refusal, detail } = served
  const where = keptIn || 'the scope that keeps the unit'
  const instead = `the scope is made; the link is the unit's scopes, written with element.update in ${where}`
  return json({ ...made, servedBy: { unit: servedBy, refused: refusal, detail, instead } })
}

async function updateScope(
  { path, ...said }: CallArguments<'scope.update'>,
  tree: ScopesView,
  window: AgentWindow,
): Promise<AgentAnswer> {
  if (path === null) return missing('path')
  const header = headerArgument(said, window)
  if ('refusal' in header) return header
  if (Object.keys(header).length === 0) return wrong('nothing to change: name a field')
  return toldOf(await tree.describe(path, header))
}

type Described = Omit<CallArguments<'scope.update'>, 'path'>

function headerArgument(
  { name, links, relevantTo, kind, unitTypeId, ...words }: Described,
  window: AgentWindow,
): ScopeHeader | AgentRefusal {
  if (name !== undefined && !name?.trim()) return wrong('a scope keeps a name: give another')
  const listed = links && normaliseLinks(links)
  const unsafe = listed?.find(({ url }) => !isSafeLinkUrl(url))
  if (unsafe) return wrong(`a link leads to a web or mail address, and "${unsafe.url}" is none`)
  const relevant = relevantTo && relevantArgument(relevantTo)
  if (relevant && 'refusal' in relevant) return relevant
  if (kind && unitTypeId) {
    return wrong('a scope says a kind or a unit type, not both: the one given clears the other')
  }
  const { index } = treeSeen(window)
  const isRead = index.scopes().includes(ROOT_SCOPE)
  if (unitTypeId && isRead && !index.operatingModel().unitTypes.some(({ id }) => id === unitTypeId)) {
    return refused('agent.unknownId', `unit type ${unitTypeId}`)
  }
  return {
    ...(name && { name }),
    ...words,
    ...(links !== undefined && { links: listed ?? null }),
    ...(relevantTo !== undefined && { relevantTo: relevant ?? null }),
    ...(kind !== undefined && { kind }),
    ...(unitTypeId !== undefined && { unitTypeId }),
    ...(kind && { unitTypeId: null }),
    ...(unitTypeId && { kind: null }),
  }
}

function relevantArgument(
  links: NonNullable<Described['relevantTo']>,
): readonly RelevantLink[] | AgentRefusal {
  const read: RelevantLink[] = []
  for (const { path, from, until } of links) {
    if (path === null) return wrong('every link names the scope it reaches by path')
    if (from && !isDay(from)) return wrong("a link's from is a day, yyyy-mm-dd")
    if (until && !isDay(until)) return wrong("a link's until is a day, yyyy-mm-dd")
    if (from && until && until < from) return wrong('a link ends on or after the day it begins')
    read.push({ path, ...(from && { from }), ...(until && { until }) })
  }
  return read
}

async function moveScope(
  { path, parent }: CallArguments<'scope.move'>,
  tree: ScopesView,
): Promise<AgentAnswer> {
  if (path === null) return missing('path')
  if (parent === null) return missing('parent')
  if (path === ROOT_SCOPE) return refused('scope.organisation')
  if (isWithinScope(parent, path)) {
    return refused('shell.scopeIntoItself', `${parent} is ${path} or filed under it`)
  }
  for (const each of [path, parent]) {
    if (!(await tree.read(each))) return scopeRefused('agent.unknownScope', each)
  }
  if (parentScope(path) === parent) {
    return json({ from: path, to: path, moved: false, why: 'it is filed there already' })
  }
  const moved = await tree.move(path, parent)
  return 'refusal' in moved ? moved : json({ ...moved, moved: true })
}

const MOST_SAID = 400
const FEWEST_WORDS = 3

async function removeScope(
  { path, removeContents, personSaid }: CallArguments<'scope.remove'>,
  tree: ScopesView,
): Promise<AgentAnswer> {
  if (path === null) return missing('path')
  if (path === ROOT_SCOPE) return refused('scope.organisation')
  const said = (personSaid ?? '').replaceAll(/[\s\p{Cc}]+/gu, ' ').trim()
  const refusal = wordsRefused(said, removeContents === true)
  if (refusal) return refusal

  const held = await tree.read(path)
  if (!held) return scopeRefused('agent.unknownScope', path)
  const { name, below, hiddenBelow, holds, revision, unreadable } = held
  if (unreadable || !holds) return refused('scope.unreadable', path)
  if (below.length + hiddenBelow > 0) {
    const detail = { below, ...(hiddenBelow > 0 && { hiddenBelow }) }
    return refused('scope.scopesBelow', JSON.stringify(detail))
  }
  // What its session did last is not stored yet: the person would agree to lose less than there is.
  if (tree.isOpen(path)) return scopeRefused('scope.isOpen', path)
  const counts = Object.fromEntries(countsHeld(holds))
  if (Object.keys(counts).length > 0 && !removeContents) {
    return refused('scope.notEmpty', JSON.stringify({ scope: path, name, holds: counts }))
  }
  const removed = await tree.remove(path, { revision, holds, personSaid: said || undefined })
  return toldOf(removed, { held: counts, ...(said && { personSaid: said }) })
}

/** Work goes for good only on the person's own words, which they read again once it is gone. */
function wordsRefused(said: string, removeContents: boolean): AgentRefusal | undefined {
  if (said.length > MOST_SAID) {
    return wrong(`personSaid is at most ${MOST_SAID} characters: their words, not more`)
  }
  if (removeContents && said.split(' ').length < FEWEST_WORDS) {
    return wrong(
      `removeContents needs personSaid: the person's own words, quoted, at least ${FEWEST_WORDS} words`,
    )
  }
  return said && !removeContents
    ? wrong(
        'personSaid goes with removeContents, and only after the person said the scope is to go with all it holds',
      )
    : undefined
}

function toldOf(answer: object | AgentRefusal, more: object = {}): AgentAnswer {
  return 'refusal' in answer ? answer : json({ ...answer, ...more })
}
