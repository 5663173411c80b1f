import { type ReactNode, useMemo } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { CauseStrength } from '#renderer/model/kinds/cause.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { pictureLayouts, type PictureSize } from '../analysis/pictureLayout.ts'
import type { MoreCard } from '../analysis/pictureSections.ts'
import { useReader } from '../readers/readerContext.ts'
import type { ChainWindow } from '../stages/mapWindow.ts'
import { DrawnPicture } from './DrawnPicture.tsx'
import { EmptyPicture } from './EmptyPicture.tsx'
import { fitPicture, sizeAt } from './fitPicture.ts'
import { usePicturePane } from './usePicturePane.ts'
import type { PictureView } from './usePictureView.ts'

/** What a menu on the picture is about. The ids are those of the records, without scope or mark. */
export type PictureTarget =
  | { readonly kind: 'node'; readonly key: string }
  | {
      readonly kind: 'explains'
      readonly causeId: string
      readonly id: string
      readonly scope?: string
      readonly strength: CauseStrength
    }
  | {
      readonly kind: 'addresses'
      readonly solutionId: string
      readonly causeId: string
      readonly strength: CauseStrength
    }
  | {
      readonly kind: 'tests'
      readonly experimentId: string
      readonly solutionId: string
      readonly strength: CauseStrength
    }

export interface AnalysisPictureProps {
  readonly scopes: readonly IndexedAnalysis[]
  readonly view: PictureView
  /** Absent while nothing is filtered. */
  readonly filter?:
    | { readonly visible: ReadonlySet<string>; readonly matched: ReadonlySet<string> }
    | undefined
  readonly window?: ChainWindow | undefined
  readonly selectedKey?: string | undefined
  /** A small map of the whole, where it does not fit. */
  readonly showOverview?: boolean
  /** Beside the zoom; what explains the picture goes by the size it is drawn at. */
  readonly dockExtra?: ((size: PictureSize) => ReactNode) | undefined
  readonly foot?: ReactNode
  readonly onSelect: (key: string) => void
  readonly onMenu: (target: PictureTarget, at: Point) => void
  readonly onMore: (card: MoreCard) => void
  /** Asks why of an observation or a cause; absent where nothing may be changed. */
  readonly onAsk?: ((key: string) => void) | undefined
  readonly onDragLink?: ((from: string, to: string) => void) | undefined
}

/** Why things happen: from what was seen, through its causes, to what ends it. */
export function AnalysisPicture(props: AnalysisPictureProps) {
  const { scopes, view, filter, window } = props
  const { t } = useStrings()
  const { here } = useReader()
  const pane = usePicturePane()
  const layouts = useMemo(() => {
    const { cards, order } = window ?? {}
    return pictureLayouts(scopes, { here, visible: window?.drawn ?? filter?.visible, cards, order })
  }, [scopes, here, filter, window])

  const { zoom, size } =
    view.zoom === undefined
      ? fitPicture(view.size, layouts, pane.room, view.fitFloor)
      : { zoom: view.zoom, size: sizeAt(view.size, view.zoom) }
  const layout = layouts(size)
  if (layout.nodes.length === 0) {
    const title = t(filter ? 'observation.filterNothing' : 'observation.graphEmpty')
    return <EmptyPicture title={title} foot={props.foot} />
  }
  return <DrawnPicture {...props} pane={pane} layout={layout} size={size} zoom={zoom} />
}
