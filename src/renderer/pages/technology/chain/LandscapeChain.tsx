import './chain.css'
import { type MouseEvent, type ReactNode, useMemo, useRef } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { AddIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import type { ListRow } from '#renderer/kit/list/listRows.ts'
import { nodeKey } from '#renderer/model/technology/landscapeEdges.ts'
import { platformList, serviceList } from '#renderer/model/technology/landscapeLists.ts'

import { cardAt, cardRecords } from '../cards.ts'
import { useDoors } from '../doors.ts'
import { groupLabel } from '../groupLabel.ts'
import { type TechnologyKind, useLandscape } from '../landscapeParts.ts'
import { cardUnder, useRowDrag } from '../writing/rowDrag.ts'
import { ChainLines } from './ChainLines.tsx'
import { applicationCard, type ChainCard, platformCard, serviceCard } from './chainRows.ts'
import { useChainLines } from './useChainLines.ts'
import { UseTick } from './UseTick.tsx'

/** Applications, what they use and what delivers that, in columns with lines between them. */
export function LandscapeChain() {
  const { t } = useStrings()
  const { landscape, press, showing } = useLandscape()
  const { fold, folded, groupBy, hover, selected, shown, shows } = showing
  const board = useRef<HTMLDivElement>(null)
  const lines = useChainLines(board, showing)
  const drag = useRowDrag()
  const { open } = useDoors()
  const rowsOf = useChainRows(drag)

  const cards = useMemo(() => {
    const services = serviceList(shown)
    return {
      groups: shown.groups.map(({ applications, ...group }) => ({
        ...group,
        cards: applications.map((each) => applicationCard(each, t)),
      })),
      services: services
        .filter(({ node }) => node.where === undefined)
        .map(({ node, depth }) => serviceCard(node, depth, t)),
      shared: services
        .filter(({ node }) => node.where !== undefined)
        .map(({ node }) => serviceCard(node, 0, t)),
      platforms: platformList(shown).map(({ node, depth }) => platformCard(node, depth, t)),
    }
  }, [shown, t])

  // What is left out is there all the same.
  const { applications, services, platforms } = cardRecords(landscape)
  const none = (records: ReadonlyMap<string, unknown>, word: string) =>
    records.size === 0 && <p className="chain__empty">{t(word)}</p>

  const list = {
    density: 'compact',
    // A picture has no tooltip with the rest of a name.
    wrap: true,
    selectedId: selected,
    onOpen: press,
    rowGuide: 'landscape.row',
  } as const
  const plain = (rows: readonly ListRow[]) => [{ id: '', label: '', rows }]
  return (
    <div
      ref={board}
      className="chain"
      data-columns={shows.services ? 3 : 2}
      onPointerOver={(move) => hover(cardUnder(move))}
      onPointerLeave={() => hover(undefined)}
      onDoubleClick={(double) => {
        const card = cardUnder(double)
        if (card !== undefined) open(card)
      }}
      {...drag.board}
    >
      <ChainLines lines={lines} faint={drag.dragged !== undefined} />
      <Column title={t('landscape.applications')} note={t('landscape.applicationsNote')}>
        <List
          {...list}
          label={t('landscape.applications')}
          groups={cards.groups.map((group) => ({
            id: nodeKey('group', group.key),
            label: cards.groups.length > 1 ? groupLabel(group, groupBy, t) : '',
            rows: rowsOf(group.cards),
          }))}
          folded={new Set([...folded].map((key) => nodeKey('group', key)))}
          onFold={(group, folds) => fold(cardAt(group).id, folds)}
          onOpenGroup={press}
          onRowDragStart={drag.onRowDragStart}
          empty={none(applications, 'landscape.noApplications')}
        />
      </Column>
      {shows.services && (
        <Column
          title={t('landscape.services')}
          note={t('landscape.servicesNote')}
          adds="platformService"
          guide="landscape.servicesBand"
        >
          <List
            {...list}
            label={t('landscape.services')}
            groups={plain(rowsOf(cards.services))}
            empty={none(services, 'landscape.noServices')}
          />
          {shows.showShared && cards.shared.length > 0 && (
            <>
              <h3 className="chain__shared">{t('landscape.showShared')}</h3>
              <List
                {...list}
                label={t('landscape.showShared')}
                groups={plain(rowsOf(cards.shared, true))}
                data-guide="landscape.sharedRow"
              />
            </>
          )}
        </Column>
      )}
      <Column title={t('landscape.platforms')} note={t('landscape.platformsNote')} adds="platform">
        <List
          {...list}
          label={t('landscape.platforms')}
          groups={plain(rowsOf(cards.platforms))}
          empty={none(platforms, 'landscape.noPlatforms')}
        />
      </Column>
      <p className="kit-spoken" role="status">
        {drag.word}
      </p>
    </div>
  )
}

/** The rows of cards as they look now. Those that nothing touches may be left out. */
function useChainRows({ dragged, target, word }: ReturnType<typeof useRowDrag>) {
  const { colouring, showing, writing } = useLandscape()
  const { selected, shows, touched } = showing
  const draggedKey = dragged === undefined ? undefined : nodeKey('application', dragged)

  function markOf(key: string): ReactNode {
    const { kind } = cardAt(key)
    return writing.ticking === undefined || kind === 'application' ? (
      colouring.markOf(key)
    ) : (
      <UseTick card={key} />
    )
  }
  return (cards: readonly ChainCard[], staysWhole = false): readonly ListRow[] =>
    cards.flatMap(({ key, name, note, depth, state }) => {
      const isStrong = touched?.has(key) === true
      if (shows.onlyTouched && selected !== undefined && !isStrong && !staysWhole) return []
      const stepsBack = !isStrong && (selected !== undefined || colouring.quiets(key))
      const isTarget = key === target
      const states = [
        state,
        isStrong && 'strong',
        stepsBack && 'dim',
        isTarget && 'target',
        key === draggedKey && 'dragged',
      ]
      return [
        {
          id: key,
          text: name,
          note: isTarget ? word : note,
          mark: markOf(key),
          ...(depth && { depth }),
          state: states.filter(Boolean).join(' ') || undefined,
        },
      ]
    })
}

interface ColumnProps {
  readonly title: string
  readonly note: string
  /** What a press in its head adds. */
  readonly adds?: TechnologyKind
  readonly guide?: string
  readonly children: ReactNode
}

function Column({ title, note, adds, guide, children }: ColumnProps) {
  const { t } = useStrings()
  const { ask } = useLandscape()
  return (
    <section className="chain__column" data-guide={guide}>
      <header>
        <h2>{title}</h2>
        <p>{note}</p>
        {adds && ask && (
          <span data-sheet-add="">
            <IconButton
              size="small"
              label={t(adds === 'platform' ? 'landscape.addPlatform' : 'landscape.addService')}
              onClick={(press) => ask({ kind: adds, at: cornerOf(press) })}
            >
              <AddIcon size={14} />
            </IconButton>
          </span>
        )}
      </header>
      {children}
    </section>
  )
}

function cornerOf({ currentTarget }: MouseEvent) {
  const { left, bottom } = currentTarget.getBoundingClientRect()
  return { x: left, y: bottom }
}
