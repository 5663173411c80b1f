import './bars.css'
import { useSyncExternalStore } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { TextSizeControl } from '#renderer/kit/settings/TextSizeControl.tsx'
import { type TextSizes, textSizeEntries } from '#renderer/kit/settings/textSizeEntries.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import type { FrameState } from '#renderer/shell/frame/frameStore.ts'
import { goInHistory } from '#renderer/shell/navigation/goInHistory.ts'
import { DEFAULT_TEXT_SIZE, TEXT_SIZES } from '#renderer/shell/preferences/fields/appearance.ts'

import type { FrameParts } from '../frameParts.ts'
import { frameBarButton, frameChip } from '../layout/sourceSlots.tsx'
import { isThere } from '../notYet.ts'
import { abilitiesNow, visitNow } from './abilities.ts'
import { AgentButton, agentEntry } from './AgentButton.tsx'
import { BackForward } from './BackForward.tsx'
import { FindPress } from './FindPress.tsx'
import { HelpMenu, helpEntries } from './HelpMenu.tsx'
import { OverflowMenu } from './OverflowMenu.tsx'
import { type RowOneFold, rowOneFolds } from './rowOneFolds.ts'
import { SafeWords, togglePanel, useLatchLetGo } from './SafeWords.tsx'
import { SourceChipView } from './SourceChipView.tsx'
import { useStatusCalm } from './statusCalm.ts'
import { statusOf } from './statusWord.ts'
import { Trail } from './Trail.tsx'
import { treeAlwaysOn } from './treeAlwaysOn.ts'
import { TreeToggle } from './TreeToggle.tsx'
import { UndoRedo } from './UndoRedo.tsx'
import { useRowFold } from './useRowFold.ts'

interface RowOneProps {
  readonly parts: FrameParts
  readonly state: FrameState
  readonly at: string
}

/** Where the person is, whether their work is safe, and what works on every screen. */
export function RowOne({ parts, state, at }: RowOneProps) {
  const { provider, refusals, services } = parts
  const { prefs } = services
  const facts = state.screen
  const refused = useSyncExternalStore(refusals.subscribe, () => refusals.list().length > 0)
  useLatchLetGo(parts, refused || (facts?.kind === 'workspace' && facts.saveFailed === true))

  const word = statusOf(parts, facts, { own: state.work, refused })
  const calm = useStatusCalm(word.tone)
  const folds = rowOneFolds(calm)
  const { folded, anchor } = useRowFold(folds.length, [prefs.textSize, prefs.language, calm].join())
  const away = folds.slice(0, folded)
  const shows = (part: RowOneFold) => !away.includes(part)
  const least = folded === folds.length

  const sizes: TextSizes = {
    size: prefs.textSize,
    steps: TEXT_SIZES,
    normal: DEFAULT_TEXT_SIZE,
    onChoose: prefs.chooseTextSize,
  }
  const chip = frameChip(parts)
  return (
    <>
      <span hidden ref={anchor} />
      <BackForward forward={shows('forward')} />
      <TreeToggle parts={parts} pinned={state.pinned} onHome={treeAlwaysOn(parts)} />
      <Trail parts={parts} at={at} name={facts?.name} capped={least} />
      <span className="kit-frame__space" />
      {isThere(parts, 'search') && <FindPress openSearch={facts?.openSearch} least={least} />}
      <span className="kit-frame__space" />
      {!state.work && <UndoRedo facts={facts} />}
      <SafeWords
        parts={parts}
        state={state}
        at={at}
        word={word}
        calm={calm}
        least={least}
        activity={shows('activity')}
        wordShown={shows('status')}
      />
      {shows('agent') && <AgentButton parts={parts} />}
      {frameBarButton(parts, state.open ? 'workspace' : 'organisation')}
      {chip && <SourceChipView {...chip} />}
      {shows('size') && <TextSizeControl {...sizes} />}
      {shows('help') && <HelpMenu parts={parts} />}
      <RowMenu parts={parts} folded={useFolded(parts, state, away, sizes)} source={provider.overflowSource} />
    </>
  )
}

/** The parts of the row that have no room, as lines of its menu. */
function useFolded(
  parts: FrameParts,
  state: FrameState,
  away: readonly RowOneFold[],
  sizes: TextSizes,
): readonly MenuEntry[] {
  const { t } = useStrings()
  const agent = agentEntry(parts, t)
  const lines: { readonly [Part in RowOneFold]?: readonly MenuEntry[] | undefined } = {
    activity: parts.screens.Activity && [
      {
        label: t('shell.activity'),
        checked: state.place.panel === 'activity',
        onSelect: () => togglePanel(parts, 'activity'),
      },
    ],
    agent: agent && [agent],
    help: [{ label: t('frame.help'), items: helpEntries(parts, t, { besideManual: !parts.hostMenu }) }],
    size: textSizeEntries(sizes, t),
    forward: [{ label: t('shell.forward'), onSelect: () => goInHistory('forward') }],
  }
  return away.flatMap((part) => lines[part] ?? [])
}

interface RowMenuProps {
  readonly parts: FrameParts
  readonly folded: readonly MenuEntry[]
  readonly source: FrameParts['provider']['overflowSource']
}

/** Where the host draws the app's menu, this one holds only what found no room. */
function RowMenu({ parts, folded, source }: RowMenuProps) {
  if (parts.hostMenu) return folded.length > 0 && <MoreMenu items={folded} />
  return (
    <OverflowMenu
      can={abilitiesNow(parts)}
      visiting={visitNow(parts)}
      onCommand={parts.commands.bus.send}
      answers={(type) => isThere(parts, type)}
      sourceEntries={source?.sourceEntries}
      onSourceWork={source?.onSourceWork}
      folded={folded}
    />
  )
}
