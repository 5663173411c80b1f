import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import type { DrawnShape } from '#renderer/model/drawings/drawingLinks.ts'

import type { LinkFact } from './linkFacts.ts'

interface LinksPanelProps {
  readonly facts: readonly LinkFact[]
  readonly shapes: readonly DrawnShape[]
  readonly onRead: (elementId: string) => void
  readonly onClose: () => void
  /** The editor puts a shape in step with its element. */
  readonly onEdit: (() => void) | undefined
}

/** The elements that a drawing stands for, and first those that need a look. */
export function LinksPanel({ facts, shapes, onRead, onClose, onEdit }: LinksPanelProps) {
  const { t } = useStrings()
  const troubled = facts.filter(({ state }) => state !== 'inStep')
  const inStep = facts.filter(({ state }) => state === 'inStep')
  const onlyDrawn = shapes.filter(({ elementId, label }) => elementId === undefined && label !== '')
  return (
    <Panel
      kind={t('drawing.linksKind')}
      name={t('drawing.linksTitle')}
      helpLink={onEdit && { label: t('drawing.edit'), onPress: onEdit }}
      onClose={onClose}
    >
      {troubled.length > 0 && (
        <PanelSection title={t('drawing.needsLook', { count: troubled.length })}>
          {troubled.map(({ link, name, state, says }) => (
            <p key={link.shapeId}>
              <strong>{name}</strong>{' '}
              {state === 'missing' ? t('drawing.goneHere') : t('drawing.stale', { label: says })}{' '}
              {state === 'stale' && (
                <PanelLink onPress={() => onRead(link.elementId)}>{t('drawing.read')}</PanelLink>
              )}
            </p>
          ))}
        </PanelSection>
      )}
      {inStep.length > 0 && (
        <PanelSection title={t('drawing.inStep', { count: inStep.length })}>
          <LinkNames facts={inStep} onRead={onRead} />
        </PanelSection>
      )}
      {onlyDrawn.length > 0 && (
        <PanelSection title={t('drawing.onlyDrawn', { count: onlyDrawn.length })}>
          <p>{t('drawing.onlyDrawnBody', { names: onlyDrawn.map(({ label }) => label).join(', ') })}</p>
        </PanelSection>
      )}
    </Panel>
  )
}

export function LinkNames({ facts, onRead }: Pick<LinksPanelProps, 'facts' | 'onRead'>) {
  return (
    <ul className="drawing__links">
      {facts.map(({ link, name }) => (
        <li key={link.shapeId}>
          <PanelLink onPress={() => onRead(link.elementId)}>{name}</PanelLink>
        </li>
      ))}
    </ul>
  )
}
