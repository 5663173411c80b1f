import { isCheckKey } from '#renderer/model/checks/checkCatalogue.ts'
import type { CommentableKind } from '#renderer/model/comments/commentable.ts'
import { responsibilitiesOf, rolesOf, storedForm, unitTypesOf } from '#renderer/model/kinds/workingModel.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { diagramKind, isViewPageName, type ViewPage, viewPage } from '#shared/places/pages.ts'

import type { ReadView } from '../session/toolView.ts'
import { decisionNamed } from '../writes/decisionNamed.ts'
import { recordAbout } from '../writes/recordAbout.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { wrong } from '../writes/wrong.ts'

export interface Target {
  readonly page?: string | undefined
  readonly id?: string | undefined
}

interface Records {
  readonly what: string
  /** The first is where such a record opens by its id alone. */
  readonly pages: readonly string[]
  /** The id of the record that is named by its id or its label. */
  idOf(said: string, view: ReadView): string | undefined
}

const recordOf =
  (...kinds: readonly CommentableKind[]) =>
  (said: string, { model }: ReadView): string | undefined =>
    kinds.map((kind) => recordAbout(kind, said, model)).find((id) => typeof id === 'string')

const among = (records: ReadonlyMap<string, unknown>, id: string) => (records.has(id) ? id : undefined)

const BY_ID: readonly Records[] = [
  {
    what: 'element',
    pages: ['element', 'document', 'platform', 'service'],
    idOf: (id, { model }) => among(model.elements, id),
  },
  { what: 'plan', pages: ['plan'], idOf: recordOf('transition') },
  {
    what: 'decision',
    pages: ['decisions'],
    idOf(said, view) {
      const decision = decisionNamed(said, view)
      return 'refusal' in decision ? undefined : decision.id
    },
  },
  {
    what: 'observation, cause, solution or experiment',
    pages: ['observations'],
    idOf: recordOf('observation', 'cause', 'solution', 'experiment'),
  },
]

const ON_THEIR_PAGE: readonly Records[] = [
  ...BY_ID,
  {
    what: 'unit type, role or responsibility',
    pages: ['operating'],
    idOf: (id, { model }) =>
      [unitTypesOf, rolesOf, responsibilitiesOf].some((records) => records(model).has(id)) ? id : undefined,
  },
  { what: 'check', pages: ['checks'], idOf: (id) => (isCheckKey(id) ? id : undefined) },
]

const PAGE_OF_ONE_KIND = new Map([
  ['platform', { kind: 'platform', said: 'a platform' }],
  ['service', { kind: 'platformService', said: 'a platform service' }],
])

/** The page and the record that an agent means by a page, an id or both. */
export function resolveTarget({ page, id }: Target, view: ReadView): Target | AgentRefusal {
  const where = scopeSaid(view.scope)
  if (isViewPageName(page)) return resolveView(page, id, view)
  // The list of documents is about none of them, and opens one by itself.
  if (id === undefined || page === 'documentation') return { page }
  if (page === undefined) {
    const diagram = view.model.diagrams.get(id)
    if (diagram) return { page: viewPage(diagramKind(diagram.kind)), id }
    for (const { pages, idOf } of BY_ID) {
      const found = idOf(id, view)
      if (found !== undefined) return { page: pages[0], id: found }
    }
    return refused('agent.unknownId', `${id} in ${where}`)
  }

  const records = ON_THEIR_PAGE.find(({ pages }) => pages.includes(page))
  const found = records ? records.idOf(id, view) : id
  if (records && found === undefined) {
    return refused('agent.unknownId', `${records.what} ${id} in ${where}`)
  }
  const only = PAGE_OF_ONE_KIND.get(page)
  const kind = view.model.elements.get(id)?.kind
  return only && kind !== only.kind ? wrong(`${id} is a ${kind}, not ${only.said}`) : { page, id: found }
}

function resolveView(
  page: ViewPage,
  id: string | undefined,
  { model, scope }: ReadView,
): Target | AgentRefusal {
  const where = scopeSaid(scope)
  const isShown = ({ kind }: { readonly kind: string }) => viewPage(diagramKind(kind)) === page
  if (id !== undefined) {
    const diagram = model.diagrams.get(id)
    if (!diagram) return refused('agent.unknownId', `diagram ${id} in ${where}`)
    return isShown(diagram) ? { page, id } : wrong(`${id} is a ${diagram.kind}, not a ${page}`)
  }
  const ids = storedForm(model)
    .diagrams.filter(isShown)
    .map((diagram) => diagram.id)
  if (ids.length === 0) return refused('agent.unknownId', `no ${page} in ${where}; diagram.create makes one`)
  return ids.length === 1
    ? { page, id: ids[0] }
    : wrong(`${where} has ${ids.length} ${page}s: say which by id (${ids.join(', ')})`)
}
