import { type ReactNode, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'

import { BulkActions } from './bars/BulkActions.tsx'
import { HiddenBar } from './bars/HiddenBar.tsx'
import { CausesMap } from './CausesMap.tsx'
import { EmptyStage } from './EmptyStage.tsx'
import { dragLink } from './menus/dragLink.ts'
import type { Stage } from './opening/stageLanding.ts'
import { type ReaderContext, useReader } from './readers/readerContext.ts'
import { resolveSelected } from './readers/selectedRecord.ts'
import { SolutionsMap } from './solutionsMap/SolutionsMap.tsx'
import { useStage } from './stageContext.ts'
import { StageList } from './StageList.tsx'
import type { StagePageProps } from './StagePage.tsx'
import { hiddenRows } from './stages/stageGroups.ts'

/** The records of a stage, in a list or on its map. */
export function DrawnStage({ groups, onMenu, onHowToRead }: StagePageProps): ReactNode {
  const { opening, looked, forms } = useStage()
  const reader = useReader()
  const { t, readOnly, openLink, commit } = reader
  const { stage, lens, selectedKey, show } = opening
  const { view, filters } = looked
  const { filtering, visible, matched, total, shown } = filters.result
  const [ticks, tick] = useState<{ readonly stage: Stage; readonly keys: ReadonlySet<string> }>()

  if (lens === 'list') {
    // What is filtered away, or gone meanwhile, is not acted upon.
    const listed = new Set(groups.flatMap(({ rows }) => rows.map(({ id }) => id)))
    const ticked = ticks?.stage === stage ? [...ticks.keys].filter((key) => listed.has(key)) : []
    const kind = stage === 'register' ? 'observation' : 'cause'
    const mayTick = !readOnly && (stage === 'register' || stage === 'analysis')
    const isHiding = filtering || (looked.hasBelow && !view.showsBelow)
    return (
      <StageList
        stage={stage}
        groups={groups}
        columns={looked.columns}
        selectedKey={selectedKey}
        onOpen={reader.openKey}
        empty={
          <div data-testid="observation-register-empty">
            <EmptyStage />
          </div>
        }
        more={<HiddenRecords count={isHiding ? hiddenRows(stage, view) : 0} />}
        {...(mayTick && {
          checked: new Set(ticked),
          onCheckedChange: (keys: ReadonlySet<string>) => tick({ stage, keys }),
          bulkActions: (
            <BulkActions ticked={ticked} kind={kind} onAsk={forms.askGroup} onDone={() => tick(undefined)} />
          ),
        })}
      />
    )
  }

  /** A form keeps its words while somebody looks around in the picture. */
  function pick(key: string) {
    if (forms.form || key === selectedKey) opening.select(key)
    else reader.openKey(key)
  }
  const map = {
    selectedKey,
    onSelect: pick,
    onMenu(...[target, at]: Parameters<typeof onMenu>) {
      if (target.kind === 'node') pick(target.key)
      onMenu(target, at)
    },
    foot: (
      <>
        <HiddenRecords count={total - shown + looked.hiddenBelow} />
        <Button size="small" variant="quiet" onClick={onHowToRead}>
          {t('observation.howToRead')}
        </Button>
      </>
    ),
  }
  if (stage === 'solutions') {
    return (
      <SolutionsMap
        {...map}
        view={looked.solutionsPicture}
        filtering={filtering}
        shows={view.shows}
        showsBelow={view.showsBelow}
      />
    )
  }
  return (
    <CausesMap
      {...map}
      filter={filtering ? { visible, matched } : undefined}
      onAsk={openLink && ((key) => askWhy(key, reader))}
      onDragLink={
        readOnly
          ? undefined
          : (from, to) => {
              const change = dragLink(from, to, reader)
              if (change) commit(change)
            }
      }
      onPile={() => forms.offTheRecord(() => show('register'))}
    />
  )
}

function HiddenRecords({ count }: { readonly count: number }) {
  const { looked } = useStage()
  const { filters, hasBelow, view } = looked
  return (
    <HiddenBar
      count={count}
      byFilter={filters.result.filtering}
      below={hasBelow && !view.showsBelow}
      onShowAll={looked.showAll}
    />
  )
}

/** Asks why of a card: of a cause that means what lies behind it. */
function askWhy(key: string, { work, below, openLink }: ReaderContext) {
  const held = resolveSelected(key, work, below)
  if (!held) return
  const { kind, record, scope } = held
  const mode = kind === 'cause' ? 'deeper' : 'cause'
  openLink?.({ mode, id: record.id, ...(scope !== undefined && { scope }) })
}
