import { linkCause, removeCause, unlinkCause } from '#renderer/model/analysis/causeLinks.ts'
import { isCauseMerged, updateCause } from '#renderer/model/analysis/causes.ts'
import { causeLabel } from '#renderer/model/analysis/labels.ts'
import { forgetCause } from '#renderer/model/analysis/solutions.ts'
import { causeList, solutionList } from '#renderer/model/kinds/workingModel.ts'
import { refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments, Calls } from '../calls/call.ts'
import { wrong } from '../writes/wrong.ts'
import { addCause } from './addCause.ts'
import { removedSaid } from './analysisSaid.ts'
import { checkedLink, linkContext, linkTarget } from './causeLinkArgument.ts'
import { unverified, withRoot } from './causeRules.ts'
import { changeAnalysis } from './changeAnalysis.ts'
import { mergeAcross, mergeHere } from './mergeCalls.ts'
import { onCause } from './onRecord.ts'

const updated = onCause<CallArguments<'cause.update'>>((held, args, view) => {
  const { title, body, state, root } = args
  if (isCauseMerged(held)) return refused('merge.merged', causeLabel(held))
  if (title?.trim() === '') return wrong('"title" must not be blank')
  const unproved =
    state === 'verified' && held.state !== 'verified' ? unverified(held, body ?? held.body, view) : undefined
  if (unproved) return unproved
  const list = causeList(view.model)
  const causes = typeof root === 'boolean' ? withRoot(list, held, root, view) : list
  if ('refusal' in causes) return causes
  const said = {
    ...(title && { title }),
    ...(typeof body === 'string' && { body }),
    ...(state && { state }),
  }
  return { causes: updateCause(causes, held.id, said) }
})

const linked = onCause<CallArguments<'cause.link'>>((held, args, view) => {
  const target = linkTarget({ id: args.explains, scope: args.explainsScope }, view)
  if ('refusal' in target) return target
  const causes = causeList(view.model)
  const refusal = checkedLink(target, held, causes, view)
  if (refusal) return refusal
  const link = { ...target, strength: args.strength ?? 'normal' }
  return { causes: linkCause(causes, held.id, link, linkContext(view)) }
})

const unlinked = onCause<CallArguments<'cause.unlink'>>((held, { explains, explainsScope }, view) => {
  const target = linkTarget({ id: explains, scope: explainsScope }, view)
  // The link may still be there when what it names is gone.
  const { id, scope } = 'refusal' in target ? { id: explains ?? '', scope: undefined } : target
  const list = causeList(view.model)
  const causes = unlinkCause(list, held.id, id, scope)
  return causes === list ? wrong(`${causeLabel(held)} does not explain ${explains}`) : { causes }
})

const removed = onCause<CallArguments<'cause.remove'>>((held, _args, view) => {
  const { id, title } = held
  const { causes } = removeCause({ causes: causeList(view.model) }, id)
  const left = { causes, solutions: forgetCause(solutionList(view.model), id) }
  return changeAnalysis(view, left, removedSaid(id, causeLabel(held), title))
})

export const causeCalls = {
  'cause.add': { change: addCause },
  'cause.link': { change: linked },
  'cause.merge': { change: mergeHere('cause'), across: mergeAcross('cause') },
  'cause.remove': { change: removed },
  'cause.unlink': { change: unlinked },
  'cause.update': { change: updated },
} satisfies Calls
