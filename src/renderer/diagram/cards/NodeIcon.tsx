import type { ReactNode } from 'react'

import { useResolvedLogo } from '#renderer/kit/logos/logoLibrary.ts'
import { LogoMark } from '#renderer/kit/logos/LogoMark.tsx'
import type { Element } from '#renderer/model/kinds/element.ts'

const LARGE_ICON = 28

interface NodeIconProps {
  readonly element: Element
  /** In pixels, where the element does not ask for a large one. */
  readonly small?: number
  /** In place of a logo that it has not, or no longer. */
  readonly fallback?: ReactNode
}

export function NodeIcon({ element, small, fallback = null }: NodeIconProps) {
  const logo = useResolvedLogo(element.iconKey)
  if (!logo) return fallback
  return (
    <span className="bk-icon">
      <LogoMark logo={logo} size={iconSlotSize(element, small)} />
    </span>
  )
}

export function usesBodyIcon({ iconSize }: Element): boolean {
  return iconSize === 'large'
}

export function iconSlotSize(element: Element, small = 14): number {
  return usesBodyIcon(element) ? LARGE_ICON : small
}
