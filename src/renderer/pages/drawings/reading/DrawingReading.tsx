import { type KeyboardEvent, useCallback, useMemo, useState } from 'react'
import { createPortal } from 'react-dom'

import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { CanvasDock } from '#renderer/kit/zoom/CanvasDock.tsx'
import { pictureFrame } from '#renderer/model/drawings/drawingBounds.ts'
import { drawnShapes } from '#renderer/model/drawings/drawingLinks.ts'
import { isCompressedDrawing } from '#renderer/model/drawings/drawingProse.ts'
import { DrawingPicture } from '#renderer/records/pictures/DrawingPicture.tsx'
import { type ContentPicture, useContentPicture } from '#renderer/records/pictures/useContentPicture.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import type { DrawingGiven } from '../drawingGiven.ts'
import { ElementReader } from './ElementReader.tsx'
import { linkFacts } from './linkFacts.ts'
import { LinksPanel } from './LinksPanel.tsx'
import { NoPicture } from './NoPicture.tsx'
import { ReadingBar } from './ReadingBar.tsx'
import { usePictureZoom } from './usePictureZoom.ts'

interface DrawingReadingProps {
  readonly given: DrawingGiven
  /** Its text is a drawing. */
  readonly isReadable: boolean
  /** The drawing editor cannot be reached from here. */
  readonly noEditor: boolean
  readonly onEdit: (() => void) | undefined
}

const NO_LINKS: never[] = []

/** The picture of a drawing as its last save left it, with the elements that its shapes stand for. */
export function DrawingReading({ given, isReadable, noEditor, onEdit }: DrawingReadingProps) {
  const { view, scope, bar } = given
  const { xml = '', links = NO_LINKS, picture: address } = view.drawing ?? {}
  const { t } = useStrings()
  const { images } = useShell().repositories
  const { elements } = useScopeSession().indexed()
  const bytesAt = useCallback((at: string) => images.bytesAt(scope, at), [images, scope])
  const shown = useContentPicture(bytesAt, address)
  const picture = shown === 'absent' ? undefined : shown
  const { shapes, isPacked, frame } = useDrawn(xml, picture)
  const facts = linkFacts(links, shapes, elements)
  const { attach, zoom, go } = usePictureZoom(frame)
  // An element beside the picture, or the list of all links.
  const [beside, show] = useState<{ readonly element?: string }>()
  const read = beside?.element === undefined ? undefined : elements.get(beside.element)
  const open = (element: string) => show(elements.has(element) ? { element } : {})
  const close = () => show(undefined)
  const linksOpen = beside !== undefined && !read

  function closeByEscape(press: KeyboardEvent) {
    if (press.key !== 'Escape' || !beside || keyClaimed(press)) return
    claimKey(press)
    close()
  }

  const head = (
    <ReadingBar
      given={given}
      isReadable={isReadable}
      shapes={shapes.length}
      isPacked={isPacked}
      facts={facts}
      frame={frame}
      isPictured={picture !== undefined}
      noEditor={noEditor}
      linksOpen={linksOpen}
      onLinks={() => (linksOpen ? close() : show({}))}
      onEdit={picture ? onEdit : undefined}
    />
  )
  return (
    <div className="drawing" onKeyDown={closeByEscape}>
      {bar ? createPortal(head, bar) : head}
      <div className="drawing__body">
        {picture ? (
          <>
            <div ref={attach} className="drawing__canvas" tabIndex={0} role="region" aria-label={view.name}>
              <div style={{ width: frame ? frame.width * zoom : '100%' }}>
                <DrawingPicture
                  fill
                  shown={picture}
                  xml={xml}
                  links={links}
                  alt={view.name}
                  label={(id) =>
                    t('shell.drawingOpenElement', {
                      name: facts.find(({ link }) => link.elementId === id)?.name ?? id,
                    })
                  }
                  markAll={linksOpen}
                  chosen={read?.id}
                  stateOf={(link) => facts.find((fact) => fact.link === link)?.state}
                  onOpen={open}
                />
              </div>
            </div>
            {frame && (
              <CanvasDock
                zoom={zoom}
                onZoomIn={() => go('in')}
                onZoomOut={() => go('out')}
                onFit={() => go('fit')}
                onHome={() => go('home')}
              />
            )}
          </>
        ) : (
          <NoPicture
            isReadable={isReadable}
            shapes={shapes.length}
            isPacked={isPacked}
            facts={facts}
            isComing={address !== undefined && shown === undefined}
            noEditor={noEditor}
            onEdit={onEdit}
            onNewView={given.onNewView}
            onRead={open}
          />
        )}
        {linksOpen && (
          <LinksPanel facts={facts} shapes={shapes} onRead={open} onClose={close} onEdit={onEdit} />
        )}
        {read && <ElementReader element={read} onClose={close} />}
      </div>
    </div>
  )
}

/** What is read out of a drawing. Its text may be long, and a zoom changes nothing in it. */
function useDrawn(xml: string, picture: ContentPicture | undefined) {
  return {
    shapes: useMemo(() => drawnShapes(xml), [xml]),
    isPacked: useMemo(() => isCompressedDrawing(xml), [xml]),
    frame: useMemo(() => picture && pictureFrame(xml, picture.frame), [xml, picture]),
  }
}
