import type { Translate } from '#shared/words/interpolate.ts'

import type { MenuEntry } from '../surfaces/menuEntries.ts'

/** Sizes are whole percentages. */
export interface TextSizes {
  size: number
  /** In rising order. */
  steps: readonly number[]
  normal: number
  onChoose: (size: number) => void
}

/** The steps next to a size. One that is no step has only the first as its larger neighbour. */
export function neighbours({ size, steps }: Pick<TextSizes, 'size' | 'steps'>) {
  const at = steps.indexOf(size)
  return { smaller: steps[at - 1], larger: steps[at + 1] }
}

/** Every step, and the way back to the normal one. */
export function stepEntries({ size, steps, normal, onChoose }: TextSizes, s: Translate): MenuEntry[] {
  return [
    ...steps.map((step) => ({
      label: s('kit.textSize.percent', { size: step }),
      radio: true,
      checked: step === size,
      onSelect: () => onChoose(step),
    })),
    { line: true },
    {
      label: s('kit.textSize.back'),
      refused: size === normal ? s('kit.textSize.atDefault') : undefined,
      onSelect: () => onChoose(normal),
      'data-guide': 'frame.textSizeReset',
    },
  ]
}

/** The whole control as one entry, for a menu that takes its place. */
export function textSizeEntries(sizes: TextSizes, s: Translate): MenuEntry[] {
  const { smaller, larger } = neighbours(sizes)
  const choose = (size: number | undefined) => () => {
    if (size !== undefined) sizes.onChoose(size)
  }
  return [
    {
      label: sizeNow(sizes.size, s),
      items: [
        {
          label: s('kit.textSize.larger'),
          refused: larger === undefined ? s('kit.textSize.atLargest') : undefined,
          onSelect: choose(larger),
        },
        {
          label: s('kit.textSize.smaller'),
          refused: smaller === undefined ? s('kit.textSize.atSmallest') : undefined,
          onSelect: choose(smaller),
        },
        { line: true },
        ...stepEntries(sizes, s),
      ],
    },
  ]
}

export function sizeNow(size: number, s: Translate): string {
  return `${s('kit.textSize.group')}: ${s('kit.textSize.percent', { size })}`
}
