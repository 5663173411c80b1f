import { useEffect, useEffectEvent, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { ELEMENT_LINK } from '#renderer/model/drawings/readDrawing.ts'
import { isSafeLinkUrl } from '#renderer/model/scopes/scopeLinks.ts'
import { usePictureFiles } from '#renderer/records/pictures/pictureFiles.ts'
import { useOpenDocumentation } from '#renderer/session/useOpenDocumentation.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useFrameStore, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'
import type { Place } from '#shared/places/place.ts'

import type { DrawingGiven } from './drawingGiven.ts'
import { DrawingLeaveDialog } from './DrawingLeaveDialog.tsx'
import { exportedFile } from './files/exportedFile.ts'
import { printDrawing } from './files/printDrawing.ts'
import { useFileOut } from './files/useFileOut.ts'
import type { DrawingFrame } from './frame/drawingFrame.ts'
import { drawingKeeper } from './frame/drawingKeeper.ts'
import { svgBytes } from './frame/exportedBytes.ts'
import { FRAME_SANDBOX } from './frame/frameMessages.ts'
import { useDrawingFrame } from './frame/useDrawingFrame.ts'
import { ShapeStrip } from './ShapeStrip.tsx'
import { useFailures } from './useFailures.ts'
import { whereToWord } from './whereToWord.ts'

interface DrawingEditorProps {
  readonly given: DrawingGiven
  readonly origin: string
  readonly onClose: () => void
}

/** A drawing in its editor, with what the app knows of the shapes in it. */
export function DrawingEditor({ given, origin, onClose }: DrawingEditorProps) {
  const { view, scope } = given
  const { t } = useStrings()
  const session = useScopeSession()
  const openElement = useOpenDocumentation(session)
  const { printDocument } = usePictureFiles()
  const { repositories, hostControls } = useShell()
  const failed = useFailures()
  const handOut = useFileOut()
  const [keeper] = useState(() => drawingKeeper({ scope, images: repositories.images, session, id: view.id }))
  const { frame, address, editor, state } = useDrawingFrame({
    origin,
    keeper,
    refused: session.readOnly ? 'shell.readOnlyRefused' : undefined,
    exit: onClose,
    handOver(event) {
      const file = exportedFile(event, view.name)
      if (!file) return failed('drawingExport', 'shell.drawingExportFailed')
      void handOut(file, (cause) => failed('drawingExport', 'shell.saveFileFailed', cause))
    },
    print(event) {
      const picture = svgBytes(event.data)
      const printed = picture
        ? printDrawing(view.name, picture, printDocument)
        : Promise.reject(new Error('no picture'))
      printed.catch((cause: unknown) => failed('drawingPrint', 'shell.drawingPrintFailed', cause))
    },
    follow(address) {
      if (address.startsWith(ELEMENT_LINK)) return openElement(address.slice(ELEMENT_LINK.length))
      // Whatever runs in the frame leads nowhere without a press.
      const isPressed = navigator.userActivation.isActive
      if (isPressed && isSafeLinkUrl(address)) hostControls.openExternal(address)
    },
  })
  const { work, stage, selected } = state
  const isUnsaved = work.state === 'dirty' || work.state === 'failed' || work.state === 'saving'
  const leaving = useLeaving(editor, isUnsaved, view.id)
  const { bus } = useParts().commands
  // A window that closes waits for this save too.
  const answer = useEffectEvent(({ type }: AppCommand) => {
    if (type === 'save' && isUnsaved) void editor.save()
  })
  useEffect(() => bus.on((command) => answer(command)), [bus])
  const hasFailed = work.state === 'failed'
  const isSilent = stage === 'silent'
  const wayOut = { label: t('drawing.backToPicture'), onPress: onClose }
  const done = () => (isUnsaved && stage === 'ready' ? leaving.ask({ go: onClose }) : onClose())

  return (
    <div className="drawing">
      <div
        role="group"
        aria-label={t('drawing.editing', { name: view.name })}
        className="drawing__bar"
        data-guide="drawing.editorBar"
      >
        <strong>{t('drawing.editing', { name: view.name })}</strong>
        {hasFailed && <span role="alert">{t(state.refusal ?? 'drawing.saveFailed')}</span>}
        {state.merged && (
          <span role="status">{t(state.isMet ? 'kit.draft.changedMeanwhile' : 'drawing.merged')}</span>
        )}
        {stage === 'ready' && (
          <Button
            variant={hasFailed ? 'primary' : 'plain'}
            working={work.state === 'saving'}
            data-guide="drawing.save"
            onClick={() => void editor.save()}
          >
            {t(hasFailed ? 'drawing.saveAgain' : 'drawing.save')}
          </Button>
        )}
        <Button variant="primary" data-guide="drawing.done" onClick={done}>
          {t('drawing.done')}
        </Button>
      </div>
      <div className="drawing__body">
        <iframe
          key={state.attempt}
          ref={frame}
          src={address}
          sandbox={FRAME_SANDBOX}
          title={t('shell.drawingElements')}
          inert={stage !== 'ready'}
        />
        {selected && (
          <ShapeStrip key={selected.shape} selected={selected} onOpen={openElement} onPoint={editor.point} />
        )}
        {/* The frame stays under it: on a slow machine the editor may yet come. */}
        {stage !== 'ready' && (
          <div className="drawing__silent">
            {isSilent ? (
              <PageState
                state="offline"
                title={t('drawing.silentTitle')}
                where={t('drawing.silentWho')}
                note={t('drawing.silentAsk')}
                onRetry={editor.retry}
                wayOut={wayOut}
              />
            ) : (
              <PageState state="loading" wayOut={wayOut} />
            )}
          </div>
        )}
      </div>
      {leaving.asked && (
        <DrawingLeaveDialog
          to={leaving.asked.to}
          hasFailed={hasFailed}
          isSaving={work.state === 'saving'}
          onStay={leaving.stay}
          onLeave={leaving.leave}
          onSave={leaving.save}
        />
      )}
    </div>
  )
}

interface Leaving {
  /** The name of the place that the person goes to. */
  readonly to?: string | undefined
  go(): void
  stay?(): void
}

/** Asks before work that is only in the editor goes, wherever the person turns. */
function useLeaving(editor: DrawingFrame, isUnsaved: boolean, id: string) {
  const { t } = useStrings()
  const { indexed } = useScopeSession()
  const frame = useFrameStore()
  const [asked, ask] = useState<Leaving>()
  const scope = useScopeUp()
  const nameOf = useEffectEvent((to: Place) => whereToWord(to, { scope, views: indexed().diagrams }, t))
  const { work } = editor.state()

  useEffect(() => {
    frame.set({ work })
  }, [frame, work])
  useEffect(() => () => frame.set({ work: undefined }), [frame])
  useEffect(() => {
    if (!isUnsaved) return
    const staysHere = ({ page, id: to, edit }: Place) => page === 'drawing' && to === id && edit === true
    frame.set({
      guard(to, go, stay) {
        if (staysHere(to)) return false
        ask({ to: nameOf(to), go, ...(stay && { stay }) })
        return true
      },
    })
    const object = (event: BeforeUnloadEvent) => event.preventDefault()
    window.addEventListener('beforeunload', object)
    return () => {
      frame.set({ guard: undefined })
      window.removeEventListener('beforeunload', object)
    }
  }, [frame, isUnsaved, id])

  const leave = () => {
    ask(undefined)
    frame.set({ guard: undefined })
    asked?.go()
  }
  const stay = () => {
    ask(undefined)
    asked?.stay?.()
  }
  return {
    asked,
    ask,
    leave,
    stay,
    async save() {
      let end = await editor.save()
      // The person drew on while it was saved.
      while (end === 'dirty') end = await editor.save()
      if (end === 'saved') leave()
      if (end === 'met') stay()
    },
  }
}
