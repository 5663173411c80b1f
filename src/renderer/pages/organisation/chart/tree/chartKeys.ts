import { chordHeld } from '#renderer/kit/keys/keyClaims.ts'
import type { ChartUnit } from '#renderer/model/organisation/chartReading.ts'

export type ChartStep = 'down' | 'next' | 'previous' | 'up'

export type ChartKey = ChartStep | 'focus' | 'move' | 'pick'

const KEYS: Readonly<Record<string, ChartKey>> = {
  arrowup: 'up',
  arrowdown: 'down',
  arrowleft: 'previous',
  arrowright: 'next',
  enter: 'pick',
  m: 'move',
  f: 'focus',
}

type Press = Pick<KeyboardEvent, 'altKey' | 'ctrlKey' | 'key' | 'metaKey' | 'shiftKey'>

/** What a key means on the name of a unit. */
export function chartKey(press: Press): ChartKey | undefined {
  if (press.altKey || chordHeld(press)) return undefined
  const meaning = KEYS[press.key.toLowerCase()]
  return meaning === 'pick' && press.shiftKey ? 'up' : meaning
}

/** The unit to which a step leads in the tree as it is drawn. */
export function stepInTree(
  units: readonly ChartUnit[],
  folded: ReadonlySet<string>,
  id: string,
  step: ChartStep,
  parent?: ChartUnit,
): string | undefined {
  const at = units.findIndex((unit) => unit.id === id)
  if (at < 0) {
    for (const unit of units) {
      const found = folded.has(unit.id) ? undefined : stepInTree(unit.children, folded, id, step, unit)
      if (found !== undefined) return found
    }
    return undefined
  }
  switch (step) {
    case 'up':
      return parent?.id
    case 'down':
      return folded.has(id) ? undefined : units[at]?.children[0]?.id
    case 'previous':
      return units[at - 1]?.id
    case 'next':
      return units[at + 1]?.id
  }
}
