import { useEffect, useRef } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Notify, ToastAction } from '#renderer/shell/notices/useToasts.ts'
import { listed } from '#shared/words/listed.ts'

import type { BoardSelection } from '../../edits/boardSelection.ts'
import { viewBody } from '../viewKinds.ts'
import { type Gone, goneOnDay } from './goneOnDay.ts'
import type { ShownDays } from './useShownDays.ts'

interface Doors {
  readonly viewing: ShownDays
  readonly notify?: Notify | undefined
  readonly onOpenDocumentation?: ((elementId: string) => void) | undefined
}

interface Shown {
  readonly model: StoredModel
  readonly view: StoredDiagram | undefined
  readonly selection: BoardSelection
  readonly day: string
}

/** Tells where selected cards and lines went when new days take them off the board, and leads there. */
export function useGoneOnDay(shown: Shown, { viewing, notify, onOpenDocumentation }: Doors): void {
  const { t, language } = useStrings()
  const last = useRef(shown)
  useEffect(() => {
    const earlier = last.current
    last.current = shown
    const { model, view, day } = shown
    if (!view || viewBody(view.kind) !== 'board') return
    if (earlier.model === model || earlier.view?.id !== view.id || earlier.day !== day) return

    const gone = goneOnDay(earlier.selection, { before: earlier.model, after: model, day }, t)
    const [first] = gone
    if (!first) return
    const names = gone.map(({ name }) => name)
    notify?.(
      t('canvas.goneOnDay', { day: formatDay(day, language), names: listed(names, t) }),
      'info',
      wayTo(first, view.id),
    )
  })

  function wayTo({ elementId, thereOn }: Gone, viewId: string): ToastAction | undefined {
    if (thereOn !== undefined) {
      const label = t('canvas.showDay', { day: formatDay(thereOn, language) })
      return { label, onClick: () => viewing.show(viewId, thereOn) }
    }
    if (elementId === undefined || !onOpenDocumentation) return undefined
    return { label: t('check.action.openRecord'), onClick: () => onOpenDocumentation(elementId) }
  }
}
