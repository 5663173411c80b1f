import { useEffect, useState } from 'react'

import type { Size } from '#renderer/geometry/rectangles.ts'
import { watchSize } from '#renderer/kit/tabs/watchSize.ts'

/** The size on the screen of the label of a chosen line; its handles stand clear of it. */
export function useChipSize(selected: boolean) {
  const [chip, ref] = useState<HTMLDivElement | null>(null)
  const [size, setSize] = useState<Size>()

  useEffect(() => {
    if (!selected || !chip) return undefined
    return watchSize([chip], () => {
      const box = chip.getBoundingClientRect()
      const next = { width: Math.ceil(box.width), height: Math.ceil(box.height) }
      setSize((held) => (held?.width === next.width && held.height === next.height ? held : next))
    })
  }, [selected, chip])
  return { ref, size: selected && chip && size?.width ? size : undefined }
}
