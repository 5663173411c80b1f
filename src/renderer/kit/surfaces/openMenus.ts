import { useEffect, useEffectEvent } from 'react'

const openMenus = new Set<() => void>()

/** Closes every menu that is open, so that a command does not run beneath one. */
export function closeMenus(): void {
  for (const close of openMenus) close()
}

export function useOpenMenu(open: boolean, onClose: () => void): void {
  const close = useEffectEvent(onClose)
  useEffect(() => {
    if (!open) return undefined
    const closer = () => close()
    openMenus.add(closer)
    return () => void openMenus.delete(closer)
  }, [open])
}
