import type { ExampleOffer } from '#renderer/shell/parts/appProps.ts'

/**
 * Every element and relation of an example has an id that begins with this, and no other text holds it. So a copy
 * never meets the ids of a person's own work, and a second copy can be given another mark.
 */
export const ID_MARK = 'vw-'

/** The organisations that come with the app. */
export const EXAMPLE_OFFERS: readonly ExampleOffer[] = [
  {
    key: 'vennmark-water',
    path: 'vennmark-water',
    label: 'Vennmark Water',
    descriptionKey: 'example.vennmarkWater',
    async load() {
      const { vennmarkWater } = await import('./vennmarkWater.ts')
      return vennmarkWater('vennmark-water')
    },
  },
]
