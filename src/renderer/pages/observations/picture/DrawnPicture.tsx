import { type MouseEvent, useCallback, useMemo, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { brightChains, openEnds } from '../analysis/openEnds.ts'
import {
  type AnalysisPictureLayout,
  PICTURE_SIZE,
  type PictureNode,
  type PictureSize,
} from '../analysis/pictureLayout.ts'
import { traceChain } from '../analysis/pictureLinks.ts'
import { useReader } from '../readers/readerContext.ts'
import type { AnalysisPictureProps, PictureTarget } from './AnalysisPicture.tsx'
import { HoverCard } from './HoverCard.tsx'
import { useLinkDrag } from './linkDrag.ts'
import { type CardActs, PictureCard } from './PictureCard.tsx'
import { PictureFrame } from './PictureFrame.tsx'
import { PictureGround } from './PictureGround.tsx'
import { PictureLine } from './PictureLine.tsx'
import { markerOf } from './pictureMarkers.ts'
import type { PicturePane } from './usePicturePane.ts'

interface DrawnPictureProps extends AnalysisPictureProps {
  readonly pane: PicturePane
  readonly layout: AnalysisPictureLayout
  readonly size: PictureSize
  readonly zoom: number
}

/** The picture as it was laid out. Pointing at a card lights its chain; the cards redraw only where that changes them. */
export function DrawnPicture(props: DrawnPictureProps) {
  const { scopes, view, pane, layout, size, zoom, filter, selectedKey, showOverview, dockExtra, foot } = props
  const { nodes, edges } = layout
  const { t } = useStrings()
  const { here, explainedAbove, nameOfScope } = useReader()
  const byKey = useMemo(() => new Map(nodes.map((node) => [node.key, node])), [nodes])
  const ends = useMemo(() => openEnds(scopes, here, explainedAbove), [scopes, here, explainedAbove])
  const bright = useMemo(() => brightChains(scopes, here), [scopes, here])

  const [hot, setHot] = useState<string>()
  const looked = [hot, selectedKey].find((key) => key !== undefined && byKey.has(key))
  const chain = useMemo(() => (looked === undefined ? undefined : traceChain(looked, edges)), [looked, edges])

  const latest = useLatest(props)
  const { line, start, isPress } = useLinkDrag(zoom, (from, to) => latest.current.onDragLink?.(from, to))
  const acts = useMemo<CardActs>(
    () => ({
      press(node) {
        if (node.kind === 'more') latest.current.onMore(node.more)
        else latest.current.onSelect(node.key)
      },
      menu: (key, at) => latest.current.onMenu({ kind: 'node', key }, at),
      ask(key) {
        if (isPress()) latest.current.onAsk?.(key)
      },
      reach: setHot,
      leave: (key) => setHot((held) => (held === key ? undefined : held)),
      drag: start,
    }),
    [latest, start, isPress],
  )
  const menuOfLine = useCallback(
    (target: PictureTarget, event: MouseEvent) => {
      event.preventDefault()
      latest.current.onMenu(target, { x: event.clientX, y: event.clientY })
    },
    [latest],
  )

  const around = { here, drawn: byKey, explainedAbove, nameOfScope, t }
  const stateOf = (isLit: boolean) => (chain === undefined ? 'rest' : isLit ? 'focus' : 'faded')
  const openEndOf = ({ key }: PictureNode) => {
    if (!ends.has(key)) return undefined
    return bright.has(key) ? 'bright' : 'plain'
  }
  const pointed = hot === undefined ? undefined : byKey.get(hot)
  return (
    <PictureFrame
      pane={pane}
      view={view}
      zoom={zoom}
      content={layout}
      selectedKey={selectedKey}
      label={t('observation.tabAnalysis')}
      guide="observations.picture"
      blocks={showOverview ? nodes.map(({ x, y }) => ({ x, y, ...PICTURE_SIZE[size] })) : undefined}
      dockExtra={dockExtra?.(size)}
      foot={foot}
      over={
        <HoverCard
          node={pointed}
          marker={markerOf(pointed, around)}
          size={size}
          zoom={zoom}
          content={layout}
        />
      }
    >
      <PictureGround layout={layout} />
      <svg className="obs-lines" width={layout.width} height={layout.height}>
        {edges.map((edge) => (
          <PictureLine
            key={`${edge.from}>${edge.to}`}
            edge={edge}
            from={byKey.get(edge.from)!}
            to={byKey.get(edge.to)!}
            size={size}
            state={stateOf(chain?.has(edge.from) === true && chain.has(edge.to))}
            onMenu={menuOfLine}
          />
        ))}
        <path ref={line} className="obs-lines__drag" />
      </svg>
      {nodes.map((node) => (
        <PictureCard
          key={node.key}
          node={node}
          size={size}
          state={stateOf(chain?.has(node.key) ?? false)}
          selected={node.key === selectedKey}
          marker={size === 'large' ? markerOf(node, around) : undefined}
          matched={filter?.matched.has(node.key) ?? false}
          openEnd={openEndOf(node)}
          asks={props.onAsk !== undefined && (node.key === hot || node.key === selectedKey)}
          acts={acts}
        />
      ))}
    </PictureFrame>
  )
}
