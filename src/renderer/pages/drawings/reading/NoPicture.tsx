import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import type { LinkFact } from './linkFacts.ts'
import { LinkNames } from './LinksPanel.tsx'
import { useGetDesktop } from './useGetDesktop.ts'

interface NoPictureProps {
  readonly isReadable: boolean
  readonly shapes: number
  /** Its shapes can be read only by the drawing editor. */
  readonly isPacked: boolean
  readonly facts: readonly LinkFact[]
  readonly isComing: boolean
  readonly noEditor: boolean
  readonly onEdit: (() => void) | undefined
  readonly onNewView: (() => void) | undefined
  readonly onRead: (elementId: string) => void
}

/** Says why a drawing has no picture, and what can be done. */
export function NoPicture({
  isReadable,
  shapes,
  isPacked,
  facts,
  isComing,
  noEditor,
  onEdit,
  onNewView,
  onRead,
}: NoPictureProps) {
  const { t } = useStrings()
  const { readOnly } = useScopeSession()
  const getDesktop = useGetDesktop()
  if (isComing) return <PageState state="loading" />
  if (!isReadable) return <PageState state="unreadable" body={t('drawing.noDrawingBody')} />

  const way = (label: string) => onEdit && { label: t(label), onPress: onEdit, dataGuide: 'drawing.edit' }
  if (shapes > 0 || isPacked) {
    return (
      <PageState
        state="empty"
        title={t('drawing.notPicturedTitle')}
        body={
          isPacked ? t('drawing.packedBody') : t('drawing.notPicturedBody', { shapes, links: facts.length })
        }
        steps={
          facts.length > 0 && (
            <div>
              <strong>{t('drawing.pointsAt')}</strong>
              <LinkNames facts={facts} onRead={onRead} />
            </div>
          )
        }
        action={
          isPacked && noEditor && !readOnly && getDesktop
            ? { label: t('drawing.getDesktop'), onPress: getDesktop }
            : way('drawing.makePicture')
        }
      />
    )
  }
  const cannotDraw = noEditor && !readOnly
  return (
    <PageState
      state="empty"
      title={t(cannotDraw ? 'drawing.noEditorTitle' : 'shell.drawingNotDrawn')}
      body={t(cannotDraw ? 'drawing.noEditorBody' : 'drawing.emptyBody')}
      steps={
        onNewView &&
        !readOnly && (
          <Button variant="quiet" onClick={onNewView}>
            {t('drawing.letTheModel')}
          </Button>
        )
      }
      action={
        cannotDraw && getDesktop
          ? { label: t('drawing.getDesktop'), onPress: getDesktop }
          : way('drawing.start')
      }
    />
  )
}
