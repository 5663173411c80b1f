/*
 * Shows one building block under four tabs, with the windows that edit it. The outer component
 * finds the block and settles the loading and missing cases, so the inner one mounts only with a
 * block in hand and shares it by context. The tab and the open comparison live in the place and
 * change through choose, while the chapter, the picked capability and the open window are local
 * state.
 */
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { BackIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Band } from '#renderer/kit/pages/Band.tsx'
import { PageHead } from '#renderer/kit/pages/PageHead.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { RecordActions } from '#renderer/kit/recordPage/RecordActions.tsx'
import { Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import { comparisonIn, comparisonLook } from '#renderer/records/buildingBlocks/blockPlace.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { useAsked, useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { BlockAbout } from './BlockAbout.tsx'
import { BlockProvider, type BlockUp } from './blockContext.ts'
import { ComparisonWays } from './comparisons/ComparisonWays.tsx'
import { BlockTextWindow } from './document/BlockTextWindow.tsx'
import { BlockSolutions } from './evaluating/BlockSolutions.tsx'
import { BlockWhereUsed } from './evaluating/BlockWhereUsed.tsx'
import { EvaluationView } from './evaluating/EvaluationView.tsx'
import { useMoveBlock } from './moving/useMoveBlock.tsx'
import { BlockRequirements } from './requirements/BlockRequirements.tsx'
import { CapabilityEditor } from './requirements/CapabilityEditor.tsx'
import { CapabilityPanel } from './requirements/CapabilityPanel.tsx'
import { useOpenBlock } from './useOpenBlock.ts'

interface BlockPageProps {
  readonly id: string
  /**
   * Serves twice: as the button above the title, and as the way out when the block cannot be
   * found.
   */
  readonly back: { readonly label: string; readonly onPress: () => void }
}

/** One building block: what it must provide, what could provide it, and which scopes have chosen. */
export function BlockPage({ id, back }: BlockPageProps) {
  const { t } = useStrings()
  const { tree } = useParts()
  const up = useOpenBlock(id)
  // Must come before the next check: until the tree has answered, a block that is not found may
  // just not have been read yet. With answered at 0 the page says loading; above 0 the same miss
  // says the block is gone.
  if (!up && tree.answered === 0) return <PageState state="loading" />
  if (!up) {
    return <PageState state="empty" title={t('command.gone')} action={back} />
  }
  return (
    <BlockProvider value={up}>
      <OpenBlock up={up} back={back} />
    </BlockProvider>
  )
}

/**
 * The tabs a place may name. The items given to Tabs must use the same values, since a value
 * missing here would fall back to 'about' when pressed.
 */
const TABS = ['about', 'requirements', 'options', 'used'] as const

interface OpenBlockProps extends Pick<BlockPageProps, 'back'> {
  readonly up: BlockUp
}

/**
 * The picked capability outlives a change of tab. Its panel hides under 'about', 'options' and the
 * plain 'used' list, and comes back under 'requirements' or in a comparison until it is closed.
 */
function OpenBlock({ up, back }: OpenBlockProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { nameOfScope } = useBlocks()
  const { look, tab: asked } = usePlace()
  const choose = useChoose()
  /** The usage context whose chapter is to be read. */
  const [chapter, readChapter] = useState<string>()
  /** The capability in the panel. */
  const [picked, pick] = useState<string>()
  // Holds three cases: undefined is no window, an empty object is the window for the document, and
  // { capability: 'order' } is the editor of that capability.
  const [writing, write] = useState<{ readonly capability?: string }>()
  const { block, scope } = up.row
  // A refusal takes away the edit button and the moving entries of the menu, and keeps an asked
  // edit from opening the window.
  const isWritable = up.refusal === undefined
  // An ask that carries edit opens the document window, just as the edit button does.
  useAsked(true, ({ edit }) => edit && isWritable && write({}))

  // A tab that is missing or unknown becomes 'about': 'options' stays as it is, while 'history'
  // would show 'about'.
  const tab = TABS.find((each) => each === asked) ?? 'about'
  // The look counts under 'used' alone, so one left in the place cannot bring up a comparison
  // beside another tab.
  const comparedAt = tab === 'used' ? comparisonIn(look) : undefined
  // Clearing the look is what closes a comparison: going to 'used' from inside one leads back to
  // the list of uses.
  const showTab = (next: string) => choose({ tab: next, look: undefined })
  // Tab and look go in one step, as the look has no effect without the 'used' tab.
  const compare = (at: string) => choose({ tab: 'used', look: comparisonLook(at) })
  // Remembers the chapter, then opens the tab that can show it. BlockAbout reports back once it is
  // dealt with, which clears the name. While an editing window is open the chapter is held back
  // and passed on after it closes.
  const toChapter = (name: string) => {
    readChapter(name)
    showTab('about')
  }
  // Gives both menu entries and a dialog; the dialog is drawn at the end of the page, apart from
  // the menu that opens it.
  const move = useMoveBlock(up.row)

  return (
    <>
      <div className="blocks-head">
        <Button variant="quiet" size="small" icon={<BackIcon size={14} />} onClick={back.onPress}>
          {back.label}
        </Button>
        <PageHead
          title={block.name}
          meta={t('blocks.keptInScope', { scope: nameOfScope(scope) })}
          actions={
            <RecordActions
              verbs={<ComparisonWays id={block.id} onOpen={compare} />}
              edit={isWritable ? { onPress: () => write({}) } : undefined}
              more={[
                {
                  label: t('blocks.openIn', { scope: nameOfScope(scope) }),
                  // Carries no block id, so this leads to the home of the keeping scope and not to
                  // the block inside it.
                  onSelect: () => moves.go({ scope, page: 'home' }),
                },
                ...(isWritable ? move.more : []),
              ]}
            />
          }
        />
        <Tabs
          label={block.name}
          value={tab}
          onChange={showTab}
          items={[
            { value: 'about', label: t('blocks.about') },
            { value: 'requirements', label: t('blocks.requirements') },
            { value: 'options', label: t('blocks.solutions') },
            { value: 'used', label: t('blocks.whereUsed') },
          ]}
        />
      </div>
      {up.isGone && <Band tone="problem" title={t('command.gone')} />}
      <div className="blocks-around">
        <div className="blocks-body">
          {tab === 'about' && (
            <BlockAbout
              chapter={writing ? undefined : chapter}
              onChapterShown={() => readChapter(undefined)}
              onCompare={compare}
              onRequirements={() => showTab('requirements')}
            />
          )}
          {tab === 'requirements' && (
            <BlockRequirements
              onOpenCapability={pick}
              onEditCapability={(capability) => write({ capability })}
              onChapter={toChapter}
            />
          )}
          {tab === 'options' && <BlockSolutions />}
          {tab === 'used' && comparedAt === undefined && <BlockWhereUsed onCompare={compare} />}
          {comparedAt !== undefined && (
            <EvaluationView
              key={comparedAt}
              scope={comparedAt}
              onBack={() => showTab('used')}
              onChapter={toChapter}
              onOpenCapability={pick}
              onRequirements={() => showTab('requirements')}
            />
          )}
        </div>
        {picked !== undefined && (tab === 'requirements' || comparedAt !== undefined) && (
          <CapabilityPanel
            key={picked}
            id={picked}
            comparedAt={comparedAt}
            onEdit={() => write({ capability: picked })}
            onClose={() => pick(undefined)}
          />
        )}
      </div>
      {writing && writing.capability === undefined && <BlockTextWindow onDone={() => write(undefined)} />}
      {writing?.capability !== undefined && (
        <CapabilityEditor id={writing.capability} onDone={() => write(undefined)} />
      )}
      {move.dialog}
    </>
  )
}
