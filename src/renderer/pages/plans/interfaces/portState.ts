import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Port } from '#renderer/model/plans/interfacePorts.ts'
import { endAt, idAt } from '#renderer/model/plans/twins.ts'

export const PORT_STATES = ['noDay', 'planned', 'moved'] as const
export type PortState = (typeof PORT_STATES)[number]

export const PORT_STATE_LABEL: { readonly [state in PortState]: string } = {
  noDay: 'plan.notPlanned',
  planned: 'plan.planned',
  moved: 'plan.ported',
}

export function portState({ on }: Port, today: string): PortState {
  if (!isDay(on)) return 'noDay'
  return on > today ? 'planned' : 'moved'
}

/** What an interface moves to, once it has a twin. */
export function portTarget({ from, fromElementId, to }: Port): string | undefined {
  const end = endAt(from, fromElementId)
  return to && end && idAt(to, end)
}

/** Seen from what leaves. */
export function portArrow({ from, fromElementId }: Port): '←' | '→' | '↔' {
  if (from.isBidirectional) return '↔'
  return from.sourceId === fromElementId ? '→' : '←'
}
