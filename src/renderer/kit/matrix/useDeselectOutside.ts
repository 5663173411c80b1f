import { type RefObject, useEffect, useEffectEvent } from 'react'

export interface DeselectOutside {
  inside: RefObject<Element | null>
  /** Belongs to it, though it stands elsewhere on the page. */
  companion?: RefObject<Element | null> | undefined
  onDeselect?: (() => void) | undefined
}

/** Lets go of a selection when somebody presses elsewhere on the same layer: the page, or the dialog around it. */
export function useDeselectOutside(
  selected: boolean,
  { inside, companion, onDeselect }: DeselectOutside,
): void {
  const deselect = useEffectEvent(({ target }: PointerEvent) => {
    const here = inside.current
    if (!here || !(target instanceof Element)) return
    if (here.contains(target) || companion?.current?.contains(target)) return
    if (layerOf(target) === layerOf(here)) onDeselect?.()
  })

  const listens = selected && onDeselect !== undefined
  useEffect(() => {
    if (!listens) return
    const press = (event: PointerEvent) => deselect(event)
    document.addEventListener('pointerdown', press, true)
    return () => document.removeEventListener('pointerdown', press, true)
  }, [listens])
}

const layerOf = (element: Element) => element.closest('.MuiModal-root, .MuiPopper-root')
