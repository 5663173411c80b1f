import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { viewsShowing } from '#renderer/model/search/viewsShowing.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'
import { diagramKind, pageRow, viewPage } from '#shared/places/pages.ts'
import type { Place } from '#shared/places/place.ts'

import type { CallArguments } from '../calls/call.ts'
import { type AgentWindow, type ReadView, viewAt } from '../session/toolView.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { wrong } from '../writes/wrong.ts'
import { currentScreen } from './currentScreen.ts'
import { DRAFT_OPEN } from './draftOpen.ts'
import { lookRefusal } from './lookRefusal.ts'
import { resolveTarget } from './resolveTarget.ts'
import { screenTurn } from './screenTurn.ts'

/** Moves the app to what an agent names, and answers what the screen shows then. */
export async function goThere(args: CallArguments<'app.open'>, window: AgentWindow): Promise<AgentAnswer> {
  const { shell } = window
  if (!shell) return refused('agent.noScreen', 'there is no screen to move')
  const to = await placeAsked(said(args), window)
  if ('refusal' in to) return to
  return screenTurn(window, async () => {
    if (pageRow(to.page).on !== 'frame' && shell.draft()) return DRAFT_OPEN
    const arrived = await shell.open(to)
    return currentScreen(window, { asked: to, arrived })
  })
}

type Asked = Partial<Place>

/** Null and an empty text say nothing, but for the path of the organisation. */
function said({ edit, ...args }: CallArguments<'app.open'>): Asked {
  const fields = Object.entries(args).filter(([field, value]) => value || (field === 'scope' && value === ''))
  return { ...Object.fromEntries(fields), ...(edit && { edit }) }
}

async function placeAsked(
  { scope: asked, page, id, ...look }: Asked,
  window: AgentWindow,
): Promise<Place | AgentRefusal> {
  const scope = page === 'operating' ? (asked ?? ROOT_SCOPE) : (asked ?? window.session?.scope)
  if (scope === undefined) return wrong('"scope" is needed when nothing is open')
  if (page === 'operating' && scope !== ROOT_SCOPE) {
    return wrong('the operating model is kept at the organisation: scope "" or none')
  }
  if (pageRow(page).needsId && id === undefined) return wrong(`"id" is needed for page ${page}`)

  const view = await viewAt(scope, window)
  if (!view) return refused('agent.unknownScope', scopeSaid(scope))
  const target = resolveTarget({ page, id }, view)
  if ('refusal' in target) return target
  const { group, pair, ...others } = look
  const to = given({ ...others, ...target, ...(target.page === 'conway' && { group, pair }) })
  const refusal = lookRefusal(to, view)
  if (refusal) return refusal
  if (to.page === 'element' && to.id) return { scope, ...to, ...placeOfElement(to.id, view) }
  const isEmpty = to.page === undefined && view.model.diagrams.size === 0
  return { scope, ...to, ...(isEmpty && { page: 'home' }) }
}

/**
 * A person would be asked which board is meant, or led on to where the element is defined. An agent's next change
 * follows at once, and lands where the app then is.
 */
function placeOfElement(id: string, view: ReadView): Asked {
  const { activeDiagramId: activeId, model, scope, today: day, tree } = view
  const [shown] = viewsShowing(id, { index: tree.index(), model: storedForm(model), activeId, day })
  if (shown) return { page: viewPage(diagramKind(shown.kind)), id: shown.id, select: id }
  const element = model.elements.get(id)
  const master = element && isStandIn(element) ? tree.index().lookup(id)?.master : undefined
  return { scope: master ?? scope, page: 'document' }
}
