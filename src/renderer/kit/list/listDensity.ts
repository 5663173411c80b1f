import { createContext, use, useState } from 'react'

export type ListDensity = 'comfortable' | 'compact'

export const DENSITIES = ['comfortable', 'compact'] as const
export const DENSITY_NAME = 'kit.density'
export const DENSITY_LABEL = {
  comfortable: 'kit.density.comfortable',
  compact: 'kit.density.compact',
} as const satisfies Record<ListDensity, string>

/** A stored density; whatever is not known counts as the comfortable one. */
export const densityFrom = (stored: unknown): ListDensity => (stored === 'compact' ? stored : 'comfortable')

export type DensityChoice = readonly [density: ListDensity, choose: (density: ListDensity) => void]

/** The person's density, held by the app. */
export const DensityContext = createContext<DensityChoice | undefined>(undefined)

export function useDensity(): DensityChoice {
  const own = useState<ListDensity>('comfortable')
  return use(DensityContext) ?? own
}
