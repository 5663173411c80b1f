import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { aspectScale, onScale, scaleOf } from '#renderer/model/kinds/aspectScales.ts'
import { type AgentAnswer, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { atOrganisation } from '../writes/atOrganisation.ts'
import { elementNotHere } from '../writes/elementNotHere.ts'
import { operatingModelSeen } from '../writes/operatingModelSeen.ts'
import { wrong } from '../writes/wrong.ts'

export const ratingCalls = {
  'aspectScale.remove': { change: removeScale },
  'aspectScale.set': { change: setScale },
  'element.rate': { change: rateElement },
} satisfies Calls

/** Null takes the rating away. */
function rateElement(
  { id, aspect, value }: CallArguments<'element.rate'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const { model, tree } = view
  const element = model.elements.get(id ?? '')
  if (!element) return elementNotHere(id, view)
  const { name, kind, ref } = element
  if (kind !== 'function') return wrong(`${name} is a ${kind}: only a function is rated`)
  if (isStandIn(element)) {
    return refused('check.ownedElsewhere', tree.index().lookup(element.id)?.master ?? ref)
  }
  const scale = scaleOf(operatingModelSeen(view)?.aspectScales ?? [], aspect ?? '')
  if (!scale) return wrong(`the organisation keeps no scale for ${aspect}: see aspectScales.list`)
  if (value !== null && !onScale(scale, value)) {
    return wrong(`${aspect} runs from ${scale.min} to ${scale.max}`)
  }
  return prepared(
    { type: 'element.rate', id, aspect, ...given({ value: value ?? undefined }) },
    { id, aspect, value, scale },
  )
}

function setScale(args: CallArguments<'aspectScale.set'>, view: WriteView): Prepared | AgentAnswer {
  const elsewhere = atOrganisation(view)
  if (elsewhere) return elsewhere
  const { aspectScales = [] } = view.model
  const key = args.key ?? ''
  const held = scaleOf(aspectScales, key)
  const scale = aspectScale(key, args.label ?? '', {
    min: args.min ?? held?.min,
    max: args.max ?? held?.max,
    code: args.code ?? held?.code,
  })
  const next = held ? aspectScales.map((each) => (each === held ? scale : each)) : [...aspectScales, scale]
  return prepared({ type: 'project.settings', patch: { aspectScales: next } }, { scale })
}

/** The ratings on it stay, and read as unrated until it is set again. */
function removeScale({ key }: CallArguments<'aspectScale.remove'>, view: WriteView): Prepared | AgentAnswer {
  const elsewhere = atOrganisation(view)
  if (elsewhere) return elsewhere
  const { aspectScales = [] } = view.model
  const held = scaleOf(aspectScales, key ?? '')
  if (!held) return refused('agent.unknownId', `aspect scale ${key}`)
  const left = aspectScales.filter((each) => each !== held)
  const patch = { aspectScales: left.length > 0 ? left : undefined }
  return prepared({ type: 'project.settings', patch }, { removed: key })
}
