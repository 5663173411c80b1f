import { checkEntry } from '#renderer/model/checks/checkCatalogue.ts'
import { type CheckInstance, treeInstances } from '#renderer/model/findings/checkInstances.ts'
import { splitMarked } from '#renderer/model/findings/checkMarks.ts'
import { isScoped } from '#renderer/model/findings/findingKeys.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import type { CallArguments } from '../calls/call.ts'
import { registerFor } from '../people/agentRegister.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { treeSeen } from './treeSeen.ts'

/** What was accepted is beside the point of most questions, and is not paged. */
const MOST_MARKED = 200

type Asked = CallArguments<'checks.list'>

/** The findings of the checks page of the organisation. What takes a whole scope to tell, only the open one does. */
export async function checksList(args: Asked, window: AgentWindow): Promise<AgentAnswer> {
  if (args.key && !checkEntry(args.key)) {
    return refused('agent.unknownId', `check ${args.key}: checks.list without key answers the keys`)
  }
  const { index, models, findings, today } = treeSeen(window)
  const day = isDay(args.on) ? args.on : undefined
  // A register that does not read leaves the people without names.
  const register = await registerFor(window.shell).catch(() => undefined)

  const found = treeInstances({
    home: ROOT_SCOPE,
    index,
    models,
    treeFindings: grouped(findings(day), ({ scope }) => [scope]),
    today: day ?? today,
    t: DEFAULT_TRANSLATE,
    language: 'en',
    nameOfScope: scopeSaid,
    personName: (id) => register?.words(pickedPerson(id)) ?? id,
  })
  const { shown, marked } = splitMarked(found.filter(isAsked(args)), index.checkMarks(), (each) => each)
  const unread = index.unread()
  return json({
    day,
    some: shown.map(findingLine),
    ...(marked.length > 0 && {
      marked: {
        total: marked.length,
        some: marked.slice(0, MOST_MARKED).map(({ item, mark: { on, reason } }) => ({
          ...findingLine(item),
          mark: { on, reason },
        })),
      },
    }),
    ...(unread.length > 0 && { unread }),
  })
}

function isAsked({ scope, key, notes, information }: Asked) {
  const withNotes = notes === true || information === true || Boolean(key)
  return (found: CheckInstance) =>
    (typeof scope !== 'string' || found.scope === scope) &&
    (!key || found.key === key) &&
    (withNotes || checkEntry(found.key)?.weight !== 'note')
}

function findingLine({ key, scope, text, finding, about, subject, under }: CheckInstance): object {
  const { weight, category } = checkEntry(key)!
  const scoped = isScoped(finding) ? finding : undefined
  return {
    scope,
    id: about ?? ('id' in finding ? finding.id : undefined),
    // The tools that put a line right ask for its own id.
    connectionId: 'subject' in finding && finding.subject === 'relation' ? finding.id : undefined,
    key,
    weight,
    category,
    text,
    name: subject,
    under,
    view: scoped?.view,
    scopes: scoped?.scopes,
    fields: scoped?.fields,
    person: scoped?.person === undefined ? undefined : pickedPerson(scoped.person),
  }
}
