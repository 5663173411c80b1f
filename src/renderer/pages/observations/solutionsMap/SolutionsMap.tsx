/*
 * Draws the solutions map and keeps its two switches, for the whole chain and for dropped
 * solutions. Data runs one way: the records that pass the filters become a graph, the graph
 * becomes a layout with a box for each card, and lines and cards are drawn from that. Cards and
 * lines meet by node key, while choosing goes by the key of the record, so a trail and its
 * solution are marked as chosen together. The choice itself, the filters and the menu belong to
 * the parent.
 */
import './solutionsMap.css'
import { type ReactNode, useMemo, useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Line } from '#renderer/kit/lines/Line.tsx'

import { experimentKey, nodeKey, solutionKey } from '../analysis/recordKeys.ts'
import type { PictureTarget } from '../picture/AnalysisPicture.tsx'
import { EmptyPicture } from '../picture/EmptyPicture.tsx'
import { fitZoom } from '../picture/fitPicture.ts'
import { PictureFrame } from '../picture/PictureFrame.tsx'
import { usePicturePane } from '../picture/usePicturePane.ts'
import type { PictureView } from '../picture/usePictureView.ts'
import { type AnalysisRead, useReader } from '../readers/readerContext.ts'
import { linkTarget } from './linkTarget.ts'
import { SolutionCard } from './SolutionCard.tsx'
import { solutionFlags } from './solutionFlags.ts'
import { litWith, solutionGraph, type SolutionLane } from './solutionGraph.ts'
import { solutionLayout, wayBetween } from './solutionLayout.ts'

interface SolutionsMapProps {
  readonly view: PictureView
  readonly selectedKey: string | undefined
  readonly filtering: boolean
  /** Whether the filters let a record through, by its key. */
  readonly shows: (key: string) => boolean
  /** What was seen in scopes below belongs to the chain. */
  readonly showsBelow: boolean
  /**
   * Gets the key of a record and never that of a trail: pressing a trail chooses its solution.
   */
  readonly onSelect: (key: string) => void
  readonly onMenu: (target: PictureTarget, at: Point) => void
  /** How much is left out, and how to read it. */
  readonly foot: ReactNode
}

/**
 * Words go by kind and not by position, because a kind can come up more than once: in the whole
 * chain several lanes may be `causes`. For the same reason the headings take the lane number as
 * their React key.
 */
const LANE_WORD: Readonly<Record<SolutionLane, string>> = {
  observations: 'observation.laneObservations',
  causes: 'observation.laneCauses',
  roots: 'observation.laneRoots',
  directions: 'solution.laneDirections',
  experiments: 'solution.laneExperiments',
  structural: 'solution.laneStructural',
}

/** How the causes come to an end: the ways that are tried, what tests them, and the changes that stay. */
export function SolutionsMap(props: SolutionsMapProps) {
  const { view, selectedKey, filtering, shows, showsBelow, onSelect, onMenu, foot } = props
  const reader = useReader()
  const { t } = reader
  const pane = usePicturePane()
  // Both switches live as long as the map is mounted; when it is mounted again they start switched
  // off.
  const [wholeChain, setWholeChain] = useState(false)
  const [showDropped, setShowDropped] = useState(false)

  // The graph is rebuilt whenever `reader` or `shows` is a new object or function, and layout,
  // card index and lit set follow it. A parent that passes a fresh `shows` on each render would
  // undo all this caching.
  const graph = useMemo(
    () => graphOf(reader, shows, { wholeChain, showDropped, showsBelow }),
    [reader, shows, wholeChain, showDropped, showsBelow],
  )
  const layout = useMemo(() => solutionLayout(graph), [graph])
  const flags = useMemo(() => solutionFlags(reader), [reader])
  // Lets a line find the boxes at its two ends by key.
  const nodes = useMemo(() => new Map(layout.cards.map((card) => [card.node.key, card])), [layout])
  // The chosen record may be filtered out or not drawn in this view. Then nothing is lit, rather
  // than the whole map fading around a card nobody can see.
  const lit = useMemo(
    () => (selectedKey !== undefined && nodes.has(selectedKey) ? litWith(graph, selectedKey) : undefined),
    [graph, nodes, selectedKey],
  )
  // With no lit set all is at rest, whatever is passed in; otherwise a card or line is either in
  // focus or faded.
  const stateOf = (isLit: boolean) => (lit === undefined ? 'rest' : isLit ? 'focus' : 'faded')

  const toggles = (
    <>
      <Button
        size="small"
        variant="quiet"
        aria-pressed={wholeChain}
        onClick={() => setWholeChain(!wholeChain)}
      >
        {t('solution.wholeChain')}
      </Button>
      <Button
        size="small"
        variant="quiet"
        aria-pressed={showDropped}
        onClick={() => setShowDropped(!showDropped)}
      >
        {t('solution.showDropped')}
      </Button>
    </>
  )
  // Observations alone do not make a map. Experiments need no check of their own, since one is
  // drawn only beside a solution it tests.
  const isEmpty = !graph.nodes.some(({ kind }) => kind === 'cause' || kind === 'solution')
  // React needs the same hooks to run on each render, so this early return has to stay below all
  // of them.
  if (isEmpty) {
    const title = t(filtering ? 'observation.filterNothing' : 'solution.graphEmpty')
    // Dropped solutions may be all there is.
    return (
      <EmptyPicture
        title={title}
        foot={
          <>
            {toggles}
            {foot}
          </>
        }
      />
    )
  }

  // A zoom set on the view wins; without one the layout is fitted to the room of the pane.
  const zoom = view.zoom ?? fitZoom(layout, pane.room, view.fitFloor)
  return (
    <PictureFrame
      pane={pane}
      view={view}
      zoom={zoom}
      content={layout}
      selectedKey={selectedKey}
      label={t('solution.tab')}
      guide="solutions.picture"
      dockExtra={toggles}
      foot={foot}
    >
      {layout.lanes.map(({ kind, lane, x, y, width }) => (
        <h2 key={lane} className="obs-lane" style={{ left: x, top: y, maxWidth: width }}>
          {t(LANE_WORD[kind])}
        </h2>
      ))}
      <svg className="obs-lines" width={layout.width} height={layout.height}>
        {graph.edges.map((edge) => {
          // The `!` relies on two things: the graph names only its own nodes as ends of a line,
          // and the layout makes a card for each node. The gaps that the graph reserves for
          // passing lines are not ends, so they do not turn up here.
          const [from, to] = [nodes.get(edge.from)!, nodes.get(edge.to)!]
          // Undefined for a line that is no link; such a line gets no handler, and the browser's
          // own menu is left alone.
          const target = linkTarget(edge, from.node, to.node)
          // A line into a confirmed experiment is drawn as proof too, so the way from trail to
          // experiment to lasting change looks the same throughout. Only the look changes:
          // `linkTarget` still gets the edge with its own kind, `tests`.
          const isProof = to.node.kind === 'experiment' && to.node.experiment.outcome === 'confirmed'
          return (
            <Line
              key={`${edge.from}>${edge.to}`}
              d={wayBetween(from.box, to.box, edge.past)}
              state={stateOf(lit?.has(edge.from) === true && lit.has(edge.to))}
              data-kind={isProof ? 'proves' : edge.kind}
              data-strength={edge.strength}
              onContextMenu={
                target &&
                ((event) => {
                  event.preventDefault()
                  onMenu(target, { x: event.clientX, y: event.clientY })
                })
              }
            />
          )
        })}
      </svg>
      {layout.cards.map(({ node, box }) => (
        <SolutionCard
          key={node.key}
          node={node}
          box={box}
          state={stateOf(lit?.has(node.key) ?? false)}
          selected={keyOfNode(node) === selectedKey}
          flag={node.kind === 'trail' ? undefined : flags.get(node.key)}
          onPress={() => onSelect(keyOfNode(node))}
          onMenu={(at) => onMenu({ kind: 'node', key: keyOfNode(node) }, at)}
        />
      ))}
    </PictureFrame>
  )
}

type MapNode = ReturnType<typeof solutionGraph>['nodes'][number]

/** What a solution left behind leads to the solution. */
const keyOfNode = (node: MapNode) => (node.kind === 'trail' ? solutionKey(node.solution.id) : node.key)

/**
 * `showsBelow` is taken out before the rest is passed on, because the graph wants the observations
 * from below themselves and not a switch.
 */
interface Shown {
  readonly wholeChain: boolean
  readonly showDropped: boolean
  readonly showsBelow: boolean
}

/**
 * Applies the filters before the graph is built, so that the graph can leave out links to
 * solutions and causes it was not given.
 */
function graphOf(
  { work, below, plans }: AnalysisRead,
  shows: SolutionsMapProps['shows'],
  { showsBelow, ...shown }: Shown,
) {
  const { observations, causes, solutions, experiments } = work
  // Gathered from all causes, before the filters. Observations from below are kept only if their
  // key is in here, so those that no cause of this scope explains stay off the map.
  const explained = new Set(
    causes.flatMap(({ explains }) => explains.map(({ id, scope }) => nodeKey(id, scope))),
  )
  // Each record has to be asked for by the key its card will have: observations and causes of this
  // scope by their plain id, solutions and experiments by a key of their own, such as `so:try` or
  // `ex:trial`.
  return solutionGraph(
    {
      observations: observations.filter(({ id }) => shows(id)),
      causes: causes.filter(({ id }) => shows(id)),
    },
    {
      solutions: solutions.filter(({ id }) => shows(solutionKey(id))),
      experiments: experiments.filter(({ id }) => shows(experimentKey(id))),
    },
    plans,
    {
      ...shown,
      below: (showsBelow ? below : []).flatMap(({ scope, observations: seen }) =>
        seen
          .filter(({ id }) => explained.has(nodeKey(id, scope)) && shows(nodeKey(id, scope)))
          .map((observation) => ({ scope, observation })),
      ),
    },
  )
}
