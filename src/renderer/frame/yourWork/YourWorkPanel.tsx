/*
 * Puts together the panel about a person's work: first what the source itself has to say, then
 * what was not kept, then the facts and the acts. The parts read their own state from the shell
 * and the frame store; only the unwritten steps are passed down. A request for focus travels
 * through the frame store, where a section below may take it before the panel drops it.
 */
import { useEffect } from 'react'

import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { useChoose, useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { useUnwritten } from '#renderer/shell/notKept/useUnwritten.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { useSlotProps, useSourceScreens } from '#renderer/shell/sources/useSourceScreens.ts'
import { useWhereSaid } from '#renderer/shell/sources/useWhereSaid.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

import { useStatusWord } from '../bars/statusWord.ts'
import { NotKept } from './NotKept.tsx'
import { NotWrittenHere } from './NotWrittenHere.tsx'
import { WorkActs } from './WorkActs.tsx'
import { WorkFacts } from './WorkFacts.tsx'

/** Where the work is kept, whether it is safe, and the ways out where it is not. */
export function YourWorkPanel() {
  const { t } = useStrings()
  const choose = useChoose()
  const { bus } = useParts().commands
  const frame = useFrameStore()
  const screen = useFrame(frame, 'screen')
  // The word for the state of the work names the panel; an empty one gives way to the general
  // title.
  const { text } = useStatusWord(useUnwritten())
  const notWritten = screen?.kind === 'workspace' ? screen.notWritten : undefined
  const where = useWhereSaid()
  const asked = useFrame(frame, 'workFocus')
  // React runs the effects of children first, so a section with a button for trying again has
  // already taken the focus and cleared the request by now.
  useEffect(() => {
    // Nothing here waits for another try; what comes later is not to take the focus.
    if (asked !== undefined) frame.set({ workFocus: undefined })
  }, [asked, frame])
  return (
    <Panel
      kind={t('frame.yourWork')}
      name={text || t('frame.yourWork')}
      facts={where}
      helpAt={PANEL_HELP.work}
      dataGuide="frame.yourWork"
      help={t('frame.appliesToAll')}
      helpLink={{
        label: t('work.manual'),
        onPress: () => bus.send({ type: 'manual', section: PANEL_HELP.whereKept }),
      }}
      onClose={() => choose({ panel: undefined })}
    >
      <SourceSections />
      {notWritten && <NotWrittenHere work={notWritten} />}
      <NotKept />
      <WorkFacts />
      <WorkActs />
    </Panel>
  )
}

/** What the open source says itself of the work in it. */
function SourceSections() {
  const { kind, source } = useShell()
  const slot = useSlotProps()
  const screens = useSourceScreens()
  // A kind of source may bring either component, both or neither. The first gets the slot props,
  // the second the screens of its provider, and the boundary stands around both.
  const InFrame = kind.frame?.YourWork
  const Own = kind.yourWork
  return (
    <ShellBoundary where="sourceYourWork">
      {InFrame && <InFrame {...slot} />}
      {Own && <Own {...screens(source.provider)} />}
    </ShellBoundary>
  )
}
