import type { Size } from '#renderer/geometry/rectangles.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ViewBarButton } from '#renderer/kit/viewBar/viewBarItems.tsx'
import { ViewBarMenu } from '#renderer/kit/viewBar/ViewBarMenu.tsx'
import { pageCount } from '#renderer/model/drawings/drawingProse.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { DrawingGiven } from '../drawingGiven.ts'
import { usePictureOut } from '../files/usePictureOut.ts'
import type { LinkFact } from './linkFacts.ts'
import { useGetDesktop } from './useGetDesktop.ts'

interface ReadingBarProps {
  readonly given: DrawingGiven
  readonly isReadable: boolean
  readonly shapes: number
  /** Its shapes can be read only by the drawing editor. */
  readonly isPacked: boolean
  readonly facts: readonly LinkFact[]
  readonly frame: Size | undefined
  readonly isPictured: boolean
  readonly noEditor: boolean
  readonly linksOpen: boolean
  readonly onLinks: () => void
  readonly onEdit: (() => void) | undefined
}

/** What a drawing is and reaches, and the ways out of it. */
export function ReadingBar({ given, shapes, facts, frame, linksOpen, ...bar }: ReadingBarProps) {
  const { view } = given
  const { t } = useStrings()
  const { readOnly } = useScopeSession()
  const out = usePictureOut(given, frame)
  const pages = pageCount(view.drawing?.xml ?? '')
  const links = facts.length
  const getDesktop = useGetDesktop()

  const reach = () => {
    if (!bar.isReadable) return t('drawing.noDrawing')
    if (bar.isPacked) return t('drawing.packed')
    if (shapes === 0) return t('drawing.nothingYet')
    return bar.noEditor && !readOnly ? t('drawing.readOnlyHere') : t('drawing.reach', { links, shapes })
  }
  return (
    <span className="drawing__head" data-guide="drawing.bar" role="group" aria-label={t('drawing.barLabel')}>
      <span>
        {reach()} {pages > 1 && t('drawing.firstPageOnly', { pages })}
      </span>
      {links > 0 && (
        <ViewBarButton data-guide="drawing.links" aria-pressed={linksOpen} onClick={bar.onLinks}>
          {linksWords(facts, t)}
        </ViewBarButton>
      )}
      {bar.isPictured && (
        <ViewBarMenu
          label={t('drawing.export')}
          data-guide="drawing.export"
          items={[
            { label: 'SVG', onSelect: () => void out.save('svg') },
            { label: 'PNG', onSelect: () => void out.save('png') },
            { label: t('drawing.print'), onSelect: () => void out.print() },
          ]}
        />
      )}
      {bar.onEdit && (
        <Button variant="primary" size="small" data-guide="drawing.edit" onClick={bar.onEdit}>
          {t('drawing.edit')}
        </Button>
      )}
      {bar.noEditor && bar.isPictured && !readOnly && getDesktop && (
        <ViewBarButton onClick={getDesktop}>{t('drawing.editInDesktop')}</ViewBarButton>
      )}
    </span>
  )
}

function linksWords(facts: readonly LinkFact[], t: Translate): string {
  const links = facts.length === 1 ? t('drawing.oneLink') : t('drawing.links', { count: facts.length })
  const trouble = facts.filter(({ state }) => state !== 'inStep').length
  if (trouble === 0) return links
  return trouble === 1
    ? t('drawing.linksTroubleOne', { links })
    : t('drawing.linksTrouble', { links, trouble })
}
