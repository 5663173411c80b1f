import { type DragEvent, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { idOf } from '#renderer/kit/list/listKeys.ts'
import { nodeKey } from '#renderer/model/technology/landscapeEdges.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { cardAt, cardRecords, isPlace } from '../cards.ts'
import { useLandscape } from '../landscapeParts.ts'

/** Drags an application onto what it uses or runs on. */
export function useRowDrag() {
  const { t } = useStrings()
  const { notify } = useParts().services.toasts
  const { choose, landscape, writing } = useLandscape()
  const { edit, mayWrite, nameOf, toggle } = writing
  const [dragged, setDragged] = useState<string>()
  const [target, setTarget] = useState<string>()
  const end = () => {
    setDragged(undefined)
    setTarget(undefined)
  }
  const named = (application: string, card: string) => ({
    app: nameOf(application),
    name: nameOf(cardAt(card).id),
  })

  function drop(applicationId: string, card: string): void {
    const { id } = cardAt(card)
    const application = cardRecords(landscape).applications.get(applicationId)
    if (!application) return
    const onPlace = isPlace(landscape, card)
    const isSaid = onPlace ? application.hostedOn.includes(id) : application.saysUses.includes(id)
    if (isSaid) {
      const word = onPlace ? 'landscape.alreadyHosted' : 'landscape.alreadyUses'
      return notify(t(word, named(applicationId, card)), 'info')
    }
    toggle(applicationId, card)
    choose(nodeKey('application', applicationId))
  }

  return {
    dragged,
    target,
    /** What letting go here would say. */
    word:
      dragged !== undefined && target !== undefined
        ? t(isPlace(landscape, target) ? 'landscape.willRun' : 'landscape.willUse', named(dragged, target))
        : undefined,
    /** For the list of applications; absent for those who may only read. */
    onRowDragStart: mayWrite
      ? (card: string, drag: DragEvent) => {
          const { id } = cardAt(card)
          drag.dataTransfer.setData('text/plain', id)
          drag.dataTransfer.effectAllowed = 'link'
          edit(undefined)
          setDragged(id)
        }
      : undefined,
    /** For the board around all rows. */
    board: {
      onDragOver(drag: DragEvent) {
        if (dragged === undefined) return
        const card = targetAt(drag)
        if (card !== undefined) drag.preventDefault()
        if (card !== target) setTarget(card)
      },
      onDrop(drag: DragEvent) {
        const card = targetAt(drag)
        end()
        if (dragged === undefined || card === undefined) return
        drag.preventDefault()
        drop(dragged, card)
      },
      onDragEnd: end,
    },
  }
}

/** The card on whose row something happens. */
export function cardUnder({ target }: Pick<Event, 'target'>): string | undefined {
  const row = target instanceof Element ? target.closest<HTMLElement>('[data-key]') : null
  return row?.dataset['key'] === undefined ? undefined : idOf(row.dataset['key'])
}

function targetAt(drag: DragEvent): string | undefined {
  const card = cardUnder(drag)
  const { kind } = cardAt(card ?? '')
  return kind === 'service' || kind === 'platform' ? card : undefined
}
