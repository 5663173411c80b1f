/*
 * Lays out the top row and decides which parts give way when it is too narrow. rowOneFolds names
 * the parts that may go, in order, useRowFold tells how many have to, and that many leave from the
 * front; those with an entry in useFolded come back as lines of the row's menu. The status word
 * and its calm are worked out here once and handed to SafeWords, since calm also bears on the
 * folds.
 */
import './bars.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { TextSizeControl } from '#renderer/kit/settings/TextSizeControl.tsx'
import { type TextSizes, textSizeEntries } from '#renderer/kit/settings/textSizeEntries.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { useFrame, useFrameStore, usePlace, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { goInHistory } from '#renderer/shell/navigation/goInHistory.ts'
import { isNotKept, useUnwritten } from '#renderer/shell/notKept/useUnwritten.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { DEFAULT_TEXT_SIZE, TEXT_SIZES } from '#renderer/shell/preferences/fields/appearance.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { abilitiesNow, visitNow } from './abilities.ts'
import { AgentButton, useAgentEntry } from './AgentButton.tsx'
import { BackForward } from './BackForward.tsx'
import { FindPress } from './FindPress.tsx'
import { HelpMenu, useHelpEntries } from './HelpMenu.tsx'
import { OverflowMenu } from './OverflowMenu.tsx'
import { type RowOneFold, rowOneFolds } from './rowOneFolds.ts'
import { SafeWords, togglePanel, useLatchLetGo } from './SafeWords.tsx'
import { SourceBarButton } from './SourceBarButton.tsx'
import { SourceChip } from './SourceChip.tsx'
import { useStatusCalm } from './statusCalm.ts'
import { useStatusWord } from './statusWord.ts'
import { Trail } from './Trail.tsx'
import { TreeToggle } from './TreeToggle.tsx'
import { UndoRedo } from './UndoRedo.tsx'
import { useRowFold } from './useRowFold.ts'

/**
 * Where the person is, whether their work is safe, and what works on every screen. The row is drawn again with each word
 * on the work, several times for one edit: parts that say nothing of it hold still.
 */
export function RowOne() {
  const frame = useFrameStore()
  const facts = useFrame(frame, 'screen')
  // While the frame holds work of its own, UndoRedo leaves the row.
  const hasOwnWork = useFrame(frame, 'work') !== undefined
  const { prefs } = useParts().services
  const unwritten = useUnwritten()
  // Called on every drawing, since the hook compares with the last value to catch the moment when
  // refusing ends.
  useLatchLetGo(isNotKept(unwritten))

  const word = useStatusWord(unwritten)
  const calm = useStatusCalm(word.tone)
  const folds = rowOneFolds(calm)
  // A shorter trail leaves room for what a longer one had folded.
  const afresh = [prefs.textSize, prefs.language, calm, useScopeUp()].join()
  const { folded, anchor } = useRowFold(folds.length, afresh)
  // The front of folds goes first: with folded 2, the parts at 0 and 1 leave and the rest stay.
  const away = folds.slice(0, folded)
  const shows = (part: RowOneFold) => !away.includes(part)
  // Nothing is left to fold, so the trail, the search and the status are told to give way
  // themselves.
  const least = folded === folds.length

  const sizes: TextSizes = {
    size: prefs.textSize,
    steps: TEXT_SIZES,
    normal: DEFAULT_TEXT_SIZE,
    onChoose: prefs.chooseTextSize,
  }
  return (
    <>
      <span hidden ref={anchor} />
      <BackForward forward={shows('forward')} />
      <TreeToggle />
      <Trail capped={least} />
      <span className="kit-frame__space" />
      <FindPress least={least} />
      <span className="kit-frame__space" />
      {!hasOwnWork && <UndoRedo {...(facts && { undo: facts.undo, redo: facts.redo })} />}
      <SafeWords
        word={word}
        calm={calm}
        least={least}
        activity={shows('activity')}
        wordShown={shows('status')}
      />
      {shows('agent') && <AgentButton />}
      <SourceBarButton />
      <SourceChip />
      {shows('size') && <TextSizeControl {...sizes} />}
      {shows('help') && <HelpMenu />}
      <RowMenu folded={useFolded(away, sizes)} />
    </>
  )
}

/** The parts of the row that have no room, as lines of its menu. */
function useFolded(away: readonly RowOneFold[], sizes: TextSizes): readonly MenuEntry[] {
  const { t } = useStrings()
  const frame = useFrameStore()
  const { panel } = usePlace()
  const { hostCommands } = useShell()
  const agent = useAgentEntry()
  // OverflowMenu has the manual's line itself, so it is left out here. With host commands the menu
  // is a MoreMenu that holds nothing but these lines, and the manual's line stays.
  const help = useHelpEntries({ besideManual: !hostCommands })
  // Each key is optional: status has no entry, as folding it hides only the words, and the press
  // with its mark stays in the row.
  const lines: { readonly [Part in RowOneFold]?: readonly MenuEntry[] } = {
    activity: [
      {
        label: t('shell.activity'),
        checked: panel === 'activity',
        onSelect: () => togglePanel(frame, 'activity'),
      },
    ],
    agent: [agent],
    help: [{ label: t('frame.help'), items: help }],
    size: textSizeEntries(sizes, t),
    forward: [{ label: t('shell.forward'), onSelect: () => goInHistory('forward') }],
  }
  // Follows the order of folding, not the order in the row.
  return away.flatMap((part) => lines[part] ?? [])
}

/** Where the host draws the app's menu, this one holds only what found no room. */
function RowMenu({ folded }: { folded: readonly MenuEntry[] }) {
  const { hostCommands, onSourceWork } = useShell()
  const parts = useParts()
  // With nothing folded this gives false, which React draws as nothing.
  if (hostCommands) return folded.length > 0 && <MoreMenu items={folded} />
  return (
    <OverflowMenu
      can={abilitiesNow(parts)}
      visiting={visitNow(parts)}
      onCommand={parts.commands.bus.send}
      sourceEntries={parts.provider.sourceEntries}
      onSourceWork={onSourceWork}
      folded={folded}
    />
  )
}
