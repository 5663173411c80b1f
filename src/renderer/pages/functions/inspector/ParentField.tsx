import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { descendantsOf } from '#renderer/model/sheets/functionTree.ts'

import { useInspected } from './inspected.ts'

interface ParentFieldProps {
  /** The place among the siblings, from 1. */
  readonly at: number
  readonly count: number
}

/** What an element lies in, and its place there. */
export function ParentField({ at, count }: ParentFieldProps) {
  const { t } = useStrings()
  const { actions, element, owner, readOnly, records } = useInspected()
  const { id, kind, parentId = '' } = element
  const { elements } = records
  const inside = new Set(descendantsOf(elements, id))
  const others = elements.filter((each) => each.kind === kind && each.id !== id)
  return (
    <>
      <SelectField
        label={t(kind === 'function' ? 'sheet.moveTo' : 'sheet.parent')}
        value={parentId}
        disabled={readOnly || owner !== undefined}
        hint={owner && t('standIn.definedIn', { scope: owner.label })}
        options={[
          { value: '', label: t('sheet.parentRoot') },
          ...others.map((each) =>
            inside.has(each)
              ? { value: each.id, label: `${each.name} · ${t('sheet.parentCycle')}`, disabled: true }
              : { value: each.id, label: each.name },
          ),
        ]}
        onChange={(next) => actions.updateElement(id, { parentId: next || undefined })}
      />
      {!readOnly && count > 1 && (
        <div className="inspector-order">
          {t('sheet.order')}
          <IconButton
            size="small"
            label={t('sheet.moveUp')}
            disabled={at === 1}
            onClick={() => actions.moveElement(id, -1)}
          >
            <span data-up>
              <CaretIcon />
            </span>
          </IconButton>
          <IconButton
            size="small"
            label={t('sheet.moveDown')}
            disabled={at === count}
            onClick={() => actions.moveElement(id, 1)}
          >
            <CaretIcon />
          </IconButton>
        </div>
      )}
    </>
  )
}
