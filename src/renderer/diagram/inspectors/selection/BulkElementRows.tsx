import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { pickEdit } from '#renderer/kit/picker/pickEdit.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import type { Element } from '#renderer/model/kinds/element.ts'
import { LIFECYCLE_ORDER } from '#shared/vocabulary.ts'

import { useEditor } from '../../editorShell/editorContext.ts'
import { LogoEditor } from '../element/ElementAppearance.tsx'
import { acrossSelection } from './acrossSelection.ts'
import { BulkColour } from './BulkColour.tsx'

const MOST_LOGO_HEIGHT = 180

interface BulkElementRowsProps {
  readonly ids: readonly string[]
  /** Those that the model holds. */
  readonly elements: readonly Element[]
  /** Lines are selected too. */
  readonly besideLines: boolean
}

/** Changes several elements alike. */
export function BulkElementRows({ ids, elements, besideLines }: BulkElementRowsProps) {
  const { t } = useStrings()
  const { kept: board, props, state } = useEditor()
  const { actions } = state
  const phases = acrossSelection(elements, ({ lifecycle }) => lifecycle)
  const phase = 'value' in phases && LIFECYCLE_ORDER.find((each) => each === phases.value)
  const subject = t(ids.length === 1 ? 'inspector.theElement' : 'inspector.theElements', {
    count: ids.length,
  })
  return (
    <PanelSection title={besideLines && t('inspector.changeAll', { subject })}>
      <PropertyRows>
        <PropertyRow
          {...phases}
          label={t('inspector.bulkLifecycle')}
          display={phase ? t(`lifecycle.${phase}`) : undefined}
          empty={t('inspector.bulkNoChange')}
          edit={{ options: LIFECYCLE_ORDER.map((value) => ({ value, label: t(`lifecycle.${value}`) })) }}
          onCommit={(chosen) => {
            const lifecycle = LIFECYCLE_ORDER.find((each) => each === chosen)
            if (lifecycle) actions.updateElements(ids, { lifecycle })
          }}
        />
        {board.kind === 'layer7' && <GroupRow ids={ids} />}
        <PropertyRow
          {...acrossSelection(elements, ({ accentColor = '' }) => accentColor)}
          label={t('inspector.bulkColour')}
          empty={t('inspector.fromKind')}
          edit={(editor) => (
            <BulkColour
              editor={editor}
              label={t('inspector.bulkColour')}
              ariaLabel={t('inspector.bulkColourAria')}
              held={elements.map(({ accentColor }) => accentColor)}
              write={(accentColor, token) => actions.updateElements(ids, { accentColor }, token)}
            />
          )}
        />
        <PropertyRow
          {...acrossSelection(elements, ({ iconKey = '' }) => iconKey)}
          label={t('inspector.bulkIcon')}
          empty={t('common.none')}
          edit={(editor) => (
            <LogoEditor
              editor={editor}
              t={t}
              maxHeight={MOST_LOGO_HEIGHT}
              onRequestUpload={props.onRequestLogoUpload}
              onChange={(iconKey) => actions.updateElements(ids, { iconKey })}
            />
          )}
        />
      </PropertyRows>
    </PanelSection>
  )
}

/** The domain group of those elements that stand in the landscape itself. */
function GroupRow({ ids }: Pick<BulkElementRowsProps, 'ids'>) {
  const { t } = useStrings()
  const { kept: board, state } = useEditor()
  const { members, groups = [] } = board
  const inLandscape = members.filter(({ id, zone = 'landscape' }) => zone === 'landscape' && ids.includes(id))
  if (inLandscape.length === 0) return null

  const label = t('inspector.bulkDomainGroup')
  const file = (name: string) =>
    state.actions.fileUnderGroupNamed(
      inLandscape.map(({ id }) => id),
      name,
    )
  return (
    <PropertyRow
      {...acrossSelection(inLandscape, ({ group }) => groups.find(({ id }) => id === group)?.name ?? '')}
      label={label}
      empty={t('inspector.none')}
      edit={(editor) =>
        pickEdit({
          label,
          placeholder: t('field.domainGroupPlaceholder'),
          options: [
            { id: '', label: t('field.notSet') },
            ...groups.map(({ name }) => ({ id: name, label: name })),
          ],
          onCreate: file,
        })({
          ...editor,
          // Where the groups differ the row starts from no value, and "not set" would seem to change nothing.
          commit: (name = '') => {
            editor.cancel()
            file(name)
          },
        })
      }
    />
  )
}
