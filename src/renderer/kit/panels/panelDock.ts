import { createContext, use, useLayoutEffect } from 'react'

/** A place in a layout that panels fill, as a board's column beside it. */
export interface PanelDock {
  /** In pixels. */
  readonly width?: number | undefined
  readonly onCollapse?: ((collapsed: boolean) => void) | undefined
  readonly dataGuide?: string | undefined
  /** Counts a panel in; the answer counts it out again. */
  readonly claim?: (() => () => void) | undefined
}

const PanelDockContext = createContext<PanelDock>({})

export const PanelDockProvider = PanelDockContext.Provider

/** The dock around a panel, which counts it for as long as it stands. */
export function usePanelDock(): PanelDock {
  const dock = use(PanelDockContext)
  const { claim } = dock
  useLayoutEffect(() => claim?.(), [claim])
  return dock
}
