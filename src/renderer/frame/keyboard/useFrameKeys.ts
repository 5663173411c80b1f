import { acceleratorMatches } from '#renderer/kit/keys/accelerator.ts'
import { claimKey, commandKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { modalUp } from '#renderer/kit/keys/modalUp.ts'
import { takesText } from '#renderer/kit/keys/takesText.ts'
import { usePageKeys } from '#renderer/kit/keys/usePageKeys.ts'
import { closeMenus } from '#renderer/kit/surfaces/openMenus.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { abilitiesNow, visitNow } from '../bars/abilities.ts'
import { pinTree } from '../bars/TreeToggle.tsx'
import { FRAME_KEYS } from '../frameKeys.ts'
import { treeAlwaysOn } from '../tree/treeAlwaysOn.ts'
import { exampleWord, menuKey, undoKey } from './menuKey.ts'
import { usePanelEscape } from './usePanelEscape.ts'
import { useScreenUndo } from './useScreenUndo.ts'

/** The keys that work on every screen. They are heard before anything in the page hears them, but for what a board leaves. */
export function useFrameKeys(): void {
  const hasHostMenu = useShell().hostCommands !== undefined
  const parts = useParts()
  const given: KeysGiven = { parts, hasHostMenu }
  usePageKeys('beforeControls', (press) => frameKey(given, press))
  // A text editor has a use of its own for the key of the search.
  usePageKeys('last', (press) => {
    if (keyClaimed(press) || takeUndo(given, press, { leftByBoard: true })) return
    if (!acceleratorMatches(FRAME_KEYS.search.key, press) || modalUp()) return
    claimKey(press)
    parts.frame.set({ searching: true })
  })
  usePanelEscape()
  useScreenUndo()
}

interface KeysGiven {
  readonly parts: ShellParts
  readonly hasHostMenu: boolean
}

function frameKey(given: KeysGiven, press: KeyboardEvent): void {
  const { parts, hasHostMenu } = given
  const { commands, frame, services } = parts
  const isMod = commandKey(press)
  if (acceleratorMatches(FRAME_KEYS.tree.key, press)) {
    press.preventDefault()
    if (!modalUp() && !treeAlwaysOn(parts)) pinTree(parts)
    return
  }
  if (takeUndo(given, press)) return

  const { screen } = frame.get()
  const boardUp = screen?.kind === 'workspace' && screen.boardUp === true
  const isPrint = isMod && press.key.toLowerCase() === 'p' && !press.shiftKey && !press.altKey
  if (boardUp && isPrint && !modalUp()) {
    press.preventDefault()
    commands.bus.send({ type: 'exportPicture' })
    return
  }

  if (hasHostMenu || (!press.metaKey && !press.ctrlKey)) return
  const visiting = visitNow(parts)
  const answer = menuKey(press, abilitiesNow(parts), {
    boardUp,
    modal: modalUp(),
    visiting: visiting !== undefined,
  })
  if (!answer) return
  press.preventDefault()
  closeMenus()
  const { run, refused } = answer
  if (run && !refused) commands.bus.send(run)
  if (!refused) return
  press.stopPropagation()
  services.toasts.notify(services.s(exampleWord(refused, visiting)), 'info')
}

/** It takes letters, but holds no typing to take back: the browser would undo in whatever field was written in last. */
const CLOSED_LIST = 'button[role="combobox"]'
const takesTypingBack = (target: EventTarget | null) =>
  takesText(target) && !(target instanceof Element && target.matches(CLOSED_LIST))

/** Answers whether the key is the frame's, even where there is nothing to take back. */
function takeUndo(
  { parts, hasHostMenu }: KeysGiven,
  press: KeyboardEvent,
  { leftByBoard = false } = {},
): boolean {
  const way = undoKey(press)
  const { screen, work } = parts.frame.get()
  const boardUp = screen?.kind === 'workspace' && screen.boardUp === true
  // The host's menu knows the other chords. A board hears none that is pressed on the bars around it.
  const isOurs = hasHostMenu ? !leftByBoard && press.key.toLowerCase() === 'y' : boardUp === leftByBoard
  if (!way || !isOurs || takesTypingBack(press.target) || modalUp()) return false

  const step = screen?.[way]
  if (work !== undefined) {
    // An editor with an undo of its own answers for itself, and the view around it is not to hear the key.
    claimKey(press)
  } else if (step?.can) {
    claimKey(press)
    step.run()
  }
  return true
}
