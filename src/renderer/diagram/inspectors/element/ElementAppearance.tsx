import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ColorField } from '#renderer/kit/fields/ColorField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { LogoGrid } from '#renderer/kit/logos/LogoGrid.tsx'
import { useResolvedLogo } from '#renderer/kit/logos/logoLibrary.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { pickEdit } from '#renderer/kit/picker/pickEdit.tsx'
import { DASH } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import type { RowEditor } from '#renderer/kit/propertyRows/RowEditing.tsx'
import type { Element } from '#renderer/model/kinds/element.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { choiceOf, choicesIn, wordFor } from '../choices.ts'
import { ColourWords } from '../ColourWords.tsx'
import { FieldsEditor } from '../FieldsEditor.tsx'
import type { ElementInspectorProps } from './inspectorArguments.ts'
import { inspectorField } from './rowsContext.ts'

const SHAPE_VARIANT_OPTIONS = [
  { value: '', key: 'option.default' },
  { value: 'rounded', key: 'option.rounded' },
  { value: 'sharp', key: 'option.sharp' },
  { value: 'subtle', key: 'option.subtle' },
] as const

const OWN_SHAPES = {
  actor: [{ value: 'figure', key: 'option.stickman' }],
  component: [{ value: 'store', key: 'option.store' }],
} as const

const ICON_SIZE_OPTIONS = [
  { value: '', key: 'option.iconSmall' },
  { value: 'large', key: 'option.iconLarge' },
] as const

const MOST_LOGO_HEIGHT = 220

function shapeOptionsFor(kind: Element['kind']) {
  const own = kind === 'actor' || kind === 'component' ? OWN_SHAPES[kind] : []
  return [...SHAPE_VARIANT_OPTIONS, ...own]
}

interface PanelAppearanceProps {
  readonly props: ElementInspectorProps
  readonly onHelp: (help: string | undefined) => void
}

/** How an element is drawn, and where it stands on a landscape. */
export function PanelAppearance({ props, onHelp }: PanelAppearanceProps) {
  const { t } = useStrings()
  const { element, readOnly, diagram } = props
  const { accentColor, shapeVariant = '', iconKey, iconSize = '' } = element
  const field = inspectorField(props)
  const logo = useResolvedLogo(iconKey)
  const shapes = shapeOptionsFor(element.kind)
  return (
    <>
      <PropertyRows readOnly={readOnly} onHelp={onHelp}>
        <PropertyRow
          label={t('field.accentColour')}
          value={accentColor}
          display={accentColor && <ColourWords colour={accentColor} />}
          empty={t('inspector.fromKind')}
          edit={(editor) => (
            <FieldsEditor editor={editor} staysOpen>
              <ColorField
                label={t('field.accentColour')}
                ariaLabel={t('field.accentColour')}
                value={accentColor}
                onChange={(colour) => {
                  field.typed('accentColor', { accentColor: colour })
                  if (colour === undefined) editor.cancel()
                }}
              />
            </FieldsEditor>
          )}
        />
        <PropertyRow
          label={t('field.shape')}
          value={shapeVariant}
          // A shape of the kind that it was before is none of its own.
          display={wordFor(shapes, shapeVariant, t) ?? ''}
          edit={{ options: choicesIn(shapes, t) }}
          onCommit={(chosen) => field.update({ shapeVariant: choiceOf(shapes, chosen) })}
        />
        <PropertyRow
          label={t('field.icon')}
          value={logo?.entry.label ?? iconKey}
          empty={t('common.none')}
          edit={(editor) => (
            <LogoEditor
              editor={editor}
              t={t}
              value={iconKey}
              onRequestUpload={props.onRequestLogoUpload}
              onChange={(key) => field.update({ iconKey: key })}
            />
          )}
        />
        {iconKey && (
          <PropertyRow
            label={t('field.iconSize')}
            value={iconSize}
            display={wordFor(ICON_SIZE_OPTIONS, iconSize, t)}
            edit={{ options: choicesIn(ICON_SIZE_OPTIONS, t) }}
            onCommit={(chosen) => field.update({ iconSize: choiceOf(ICON_SIZE_OPTIONS, chosen) })}
          />
        )}
      </PropertyRows>
      {diagram.kind === 'layer7' && <OnThisView {...props} />}
    </>
  )
}

interface LogoEditorProps {
  readonly editor: Pick<RowEditor, 'cancel' | 'leave'>
  readonly t: Translate
  readonly value?: string | undefined
  readonly maxHeight?: number
  readonly onRequestUpload: (() => void) | undefined
  readonly onChange: (key?: string) => void
}

/** Stays open while logos are tried. */
export function LogoEditor({ editor, t, maxHeight = MOST_LOGO_HEIGHT, ...grid }: LogoEditorProps) {
  return (
    <FieldsEditor editor={editor} staysOpen>
      <LogoGrid {...grid} maxHeight={maxHeight} />
      <Button variant="quiet" size="small" onClick={editor.cancel}>
        {t('inspector.done')}
      </Button>
    </FieldsEditor>
  )
}

/** The area and the group in which an element lies on a landscape. */
function OnThisView({ element, diagram, readOnly, actions }: ElementInspectorProps) {
  const { t } = useStrings()
  const placement = placedNode(diagram, element.id)
  if (!placement) return null

  const { zone = 'landscape' } = placement
  const groups = diagram.groups ?? []
  const held = groups.find(({ id }) => id === placement.group)?.name ?? ''
  const file = (name: string) => actions.fileUnderGroupNamed([element.id], name)
  return (
    <PanelSection title={t('inspector.onThisView')}>
      <PropertyRows readOnly={readOnly}>
        <PropertyRow label={t('inspector.zone')} value={t(`zone.${zone}`)} />
        {zone === 'landscape' && (
          <PropertyRow
            label={t('field.domainGroup')}
            value={held}
            empty={DASH}
            edit={pickEdit({
              label: t('field.domainGroup'),
              placeholder: t('field.domainGroupPlaceholder'),
              options: [
                ...(held ? [{ id: '', label: t('field.notSet') }] : []),
                ...groups.map(({ name }) => ({ id: name, label: name })),
              ],
              onCreate: file,
            })}
            onCommit={file}
          />
        )}
      </PropertyRows>
    </PanelSection>
  )
}
