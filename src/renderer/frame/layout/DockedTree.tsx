import { type CSSProperties, type ReactNode, use, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SeamResizer } from '#renderer/kit/panels/SeamResizer.tsx'
import { SeamWidthsContext } from '#renderer/shell/preferences/useSeamWidths.ts'

import { useWindowWidth } from '../tree/useWindowWidth.ts'
import { treeWidth } from './treeWidth.ts'

const SEAM = 'frame.tree'

interface DockedTreeProps {
  readonly textSize: number
  readonly children: ReactNode
}

/** The scope tree beside the screen. Its width is kept as it is at the normal text size. */
export function DockedTree({ textSize, children }: DockedTreeProps) {
  const { t } = useStrings()
  const kept = use(SeamWidthsContext)
  const [dragged, setDragged] = useState(() => kept?.widthOf(SEAM))
  const { value, normal, min, max } = treeWidth(useWindowWidth(), textSize, dragged)

  function resize(next: number) {
    const width = next / (textSize / 100)
    setDragged(width)
    kept?.keep(SEAM, width)
  }

  return (
    <aside
      className="kit-frame__tree"
      aria-label={t('frame.treeToggle')}
      style={{ '--tree-w': `${value}px` } as CSSProperties}
    >
      {children}
      <SeamResizer
        orientation="vertical"
        region="before"
        value={value}
        min={min}
        max={max}
        defaultValue={normal}
        onChange={resize}
        label={t('kit.frame.treeWidth')}
      />
    </aside>
  )
}
