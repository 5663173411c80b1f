import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { shortDescription } from '#renderer/model/documents/shortDescription.ts'
import { drawingsPointingAt } from '#renderer/model/drawings/drawingsPointingAt.ts'
import { drawingsAnchoredTo } from '#renderer/model/drawings/drawingViews.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import { useOpenDocumentation } from '#renderer/session/useOpenDocumentation.ts'
import { useOpenView } from '#renderer/session/useOpenView.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

interface ElementReaderProps {
  readonly element: Element
  readonly onClose: () => void
}

/** The element behind a shape, beside the picture. */
export function ElementReader({ element, onClose }: ElementReaderProps) {
  const { t } = useStrings()
  const session = useScopeSession()
  const openPage = useOpenDocumentation(session)
  const openView = useOpenView(session)
  const { diagrams } = session.model
  const text = shortDescription(element.description)
  const lists = [
    { title: 'drawing.shownOn', views: drawingsPointingAt(diagrams, element.id) },
    { title: 'drawing.aboutThis', views: drawingsAnchoredTo(diagrams, element.id) },
  ]
  return (
    <Panel
      kind={kindLabel(element.kind, t)}
      name={element.name}
      help={t('drawing.readerNote')}
      onClose={onClose}
      actions={
        <Button size="small" data-guide="drawing.openPage" onClick={() => openPage(element.id)}>
          {t('drawing.openPage')}
        </Button>
      }
    >
      {text && <p>{text}</p>}
      {lists
        .filter(({ views }) => views.length > 0)
        .map(({ title, views }) => (
          <PanelSection key={title} title={t(title)}>
            <ul className="drawing__links">
              {views.map(({ id, name }) => (
                <li key={id}>
                  <PanelLink onPress={() => openView(id)}>{name}</PanelLink>
                </li>
              ))}
            </ul>
          </PanelSection>
        ))}
    </Panel>
  )
}
