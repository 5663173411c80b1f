import type { ObservationTone } from '#renderer/model/kinds/observation.ts'
import type { PersonReference } from '#renderer/model/kinds/personReference.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { WriteView } from '../session/toolView.ts'
import { notKept } from '../writes/notKept.ts'
import { personArgument } from '../writes/personArgument.ts'
import { wrong } from '../writes/wrong.ts'

/** A day on which something was seen. */
export function seenDay(date: string, today: string): AgentRefusal | undefined {
  const isRead: boolean = isDay(date)
  if (!isRead) return wrong(`date ${date} is not yyyy-mm-dd`)
  return date > today ? wrong(`date ${date} is in the future; today is ${today}`) : undefined
}

interface Toned {
  readonly tone?: ObservationTone | null | undefined
  /** What older callers say in place of a tone. */
  readonly bright?: boolean | null | undefined
}

export function toneArgument({ tone, bright }: Toned): ObservationTone | undefined {
  if (tone) return tone
  return typeof bright === 'boolean' ? (bright ? 'bright' : 'problem') : undefined
}

/** The elements that something is about, which the open scope must hold. */
export function aboutArgument(
  about: readonly string[] | null | undefined,
  view: WriteView,
): { readonly about?: readonly string[] } | AgentRefusal {
  if (!about) return {}
  const unkept = notKept(view, 'observation.about', 'about')
  if (unkept) return unkept
  const unknown = about.find((id) => !view.model.elements.has(id))
  return unknown === undefined
    ? { about }
    : refused('agent.unknownId', `element ${unknown}: name an element this scope holds (elements.list)`)
}

/** Somebody who must be said, with what to answer where nobody is. */
export function requiredPerson(
  value: unknown,
  view: WriteView,
  missing: string,
): { readonly by: PersonReference } | AgentRefusal {
  const said = personArgument(value, view, 'by')
  if ('refusal' in said) return said
  return said.person === undefined ? wrong(missing) : { by: said.person }
}
