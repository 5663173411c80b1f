import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useIsThere } from '../notYet.ts'
import { abilitiesNow } from './abilities.ts'

export interface HistoryOffered {
  readonly history: boolean
  readonly snapshot: boolean
}

/** Which of the history's commands the screen that is up answers. */
export function useHistoryOffered(): HistoryOffered {
  const isThere = useIsThere()
  const { history: can } = abilitiesNow(useParts())
  return { history: can && isThere('history'), snapshot: can && isThere('snapshot') }
}
