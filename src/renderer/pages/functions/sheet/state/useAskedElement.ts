import { useEffect, useEffectEvent } from 'react'

import type { SheetPageInputs } from '../sheetPageInputs.ts'

interface Page extends Pick<SheetPageInputs, 'asked' | 'onShown'> {
  bringOn(id: string): void
}

/** Brings into view what was asked for from outside, where the page draws it. */
export function useAskedElement({ asked, onShown, bringOn }: Page, draws: (id: string) => boolean): void {
  const show = useEffectEvent((id: string) => {
    onShown()
    if (draws(id)) bringOn(id)
  })
  useEffect(() => {
    if (asked !== undefined) show(asked)
  }, [asked])
}
