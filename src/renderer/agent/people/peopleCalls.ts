/*
 * Answers the tools that list people, add somebody, mark a leaver and take the leaving back. Each
 * call passes through onRegister, which refuses when there is no register, and the three that
 * change something also pass through changing, which refuses when it is read-only. The register
 * itself carries out a change and may refuse it; its refusal is handed on. Whatever is told of a
 * person goes through an agentRegister built from the people and the policy, which decides between
 * names and pseudonyms.
 */
import { addDays, isDay } from '#renderer/model/kinds/storedDays.ts'
import { fold } from '#renderer/model/lists/searchStems.ts'
import { type PossibleDuplicate, possibleDuplicates } from '#renderer/model/people/duplicateFinder.ts'
import { duplicatePairs } from '#renderer/model/people/duplicatePairs.ts'
import { isRedirect, standingOn } from '#renderer/model/people/registerEntry.ts'
import { isRefused } from '#renderer/model/repositories/scopeWork.ts'
import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments, Calls } from '../calls/call.ts'
import type { AgentPeople } from '../session/agentShell.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { missing, wrong } from '../writes/wrong.ts'
import { type AgentRegister, agentRegister, told } from './agentRegister.ts'

export const peopleCalls = {
  'people.list': { anywhere: (args, window) => onRegister(window, (people) => listPeople(args, people)) },
  'person.add': { anywhere: (args, window) => changing(window, (people) => addPerson(args, people)) },
  'person.leave': { anywhere: (args, window) => changing(window, (people) => personLeaves(args, people)) },
  'person.takeBackLeaving': {
    anywhere: (args, window) => changing(window, (people) => personIsBack(args, people)),
  },
} satisfies Calls

type Answering = (people: AgentPeople) => Promise<AgentAnswer> | AgentAnswer

function onRegister({ shell }: AgentWindow, answer: Answering) {
  return shell?.people ? answer(shell.people) : refused('agent.noRegister')
}

/**
 * Asks for read-only before the arguments are looked at, so that this refusal comes ahead of any
 * complaint about them.
 */
function changing(window: AgentWindow, answer: Answering) {
  return onRegister(window, (people) => (people.readOnly() ? refused('agent.readOnly') : answer(people)))
}

async function listPeople(
  { state, query }: CallArguments<'people.list'>,
  register: AgentPeople,
): Promise<AgentAnswer> {
  const { people, distinct, policy } = await register.read()
  const seen = agentRegister(people, policy)
  // The query is matched against these words and the id, never against the stored name, so a
  // search cannot reveal a name that is withheld.
  const nameOf = (id: string) => seen.words({ person: id })
  // Without a query the split gives one empty word, which every text includes, so everybody
  // matches.
  const words = fold(query ?? '').split(/\s+/)
  // The state is replaced by the one that holds today before it is filtered on, so the filter and
  // the answer agree. Somebody stored as left whose last day is today still counts as active.
  const asked = people
    .filter((entry) => !isRedirect(entry))
    .map((entry) => ({ ...entry, state: standingOn(entry, register.today()) }))
    .filter((entry) => !state || entry.state === state)
    .filter(({ id }) => words.every((word) => fold(`${nameOf(id)} ${id}`).includes(word)))
  // Redirects and possible duplicates come from the whole register, whatever the query and state.
  // Pairs are found on the stored entries, but told in the words an agent may read.
  return json({
    total: asked.length,
    shows: policy.agentsSee,
    people: asked.map((entry) => told(entry, seen)),
    redirects: people.flatMap(({ id, mergedInto }) => (mergedInto ? [{ id, mergedInto }] : [])),
    possibleDuplicates: duplicatePairs(people, distinct).map(({ keep, drop, sign }) => ({
      keep: nameOf(keep.id),
      keepId: keep.id,
      drop: nameOf(drop.id),
      dropId: drop.id,
      sign,
    })),
  })
}

async function addPerson(
  { name, email, kind, addAnyway }: CallArguments<'person.add'>,
  register: AgentPeople,
): Promise<AgentAnswer> {
  // A missing name becomes empty text and is left for the register to refuse. A blank address is
  // left out altogether.
  const candidate = { name: name ?? '', ...(email?.trim() && { email }), ...(kind && { kind }) }
  const { people, policy } = await register.read()
  // With addAnyway the comparison is skipped, which is how a caller says that this is somebody
  // else.
  const alike = addAnyway ? [] : possibleDuplicates(candidate, people)
  if (alike.length > 0) {
    return refused('agent.possibleDuplicate', JSON.stringify(alikeTold(alike, agentRegister(people, policy))))
  }
  const added = await register.add(candidate)
  // The people were read before the adding, so the new entry is appended; otherwise the register
  // could not find words for it.
  return isRefused(added)
    ? refused(added.refused)
    : json({ added: told(added.person, agentRegister([...people, added.person], policy)) })
}

/**
 * Under pseudonyms only the count is told. The entries would show which pseudonym belongs to the
 * name that was asked about.
 */
function alikeTold(alike: readonly PossibleDuplicate[], register: AgentRegister): object {
  if (!register.withhold) return alike.map(({ person, sign }) => ({ ...told(person, register), sign }))
  return {
    possibleDuplicates: alike.length,
    withheld: 'names are withheld from agents; a person compares them on the People page',
  }
}

async function personLeaves(
  { id, on: said }: CallArguments<'person.leave'>,
  register: AgentPeople,
): Promise<AgentAnswer> {
  if (!id) return missing('id')
  // An empty text counts as no day given, and also means today.
  const on = said || register.today()
  if (!isDay(on)) return refused('people.badDay', on)
  const { people, policy } = await register.read()
  // The name would be forgotten at once, which nobody could take back.
  if (addDays(on, policy.keepNameDays) <= register.today()) {
    // With 10 days kept, a last day 10 days ago is refused already, while one 9 days ago passes.
    return wrong(
      `a last day of ${on} is longer ago than the ${policy.keepNameDays} days the organisation keeps a leaver's name; mark it on the People page`,
    )
  }
  const left = await register.leave(id, on)
  // State and last day come from the entry that the change returned; the register read before it
  // serves only to find the words.
  return isRefused(left)
    ? refused(left.refused)
    : json({ left: told(left.person, agentRegister(people, policy)), endedAssignments: left.ended })
}

async function personIsBack(
  { id }: CallArguments<'person.takeBackLeaving'>,
  register: AgentPeople,
): Promise<AgentAnswer> {
  if (!id) return missing('id')
  const back = await register.takeBackLeaving(id)
  if (isRefused(back)) return refused(back.refused)
  // Read after the change, so that the name is the one the register holds now that the person is
  // back.
  const { people, policy } = await register.read()
  return json({ back: told(back.person, agentRegister(people, policy)), restoredAssignments: back.restored })
}
