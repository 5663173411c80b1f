import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { childrenInOrder } from '#renderer/model/sheets/functionTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { plural } from '#shared/words/translate.ts'

import { RolesEndedHere } from '../answers/RolesEndedHere.tsx'
import { useInspected } from './inspected.ts'

/** Deletes the element, unless others lie inside it. For an actor that somebody works in, it asks first. */
export function RemoveElement() {
  const { t } = useStrings()
  const { todayDay, tree } = useParts()
  const { actions, element, records, select, unitRemoval } = useInspected()
  const { id, name } = element
  const unit = unitRemoval?.(id)
  const [choice, setChoice] = useState<string>()
  const inside = unit ? [] : childrenInOrder(records.elements, id)
  const [first] = inside
  const count = inside.length
  // Somebody may still hold a role in what was a unit before.
  const isHeld = records.assignments?.some(({ unitId }) => unitId === id) === true
  const isAsked = unit !== undefined || isUnit(element) || isHeld

  const remove = () => {
    setChoice(undefined)
    actions.removeElement(id, unit && ((commands) => unit.run(choice ?? unit.initial, commands)))
    select(undefined)
  }
  return (
    <div className="inspector-remove">
      <Button
        variant="danger"
        size="small"
        aria-label={t('sheet.deleteThis', { name })}
        disabled={count > 0}
        reason={count > 0 ? t('sheet.deleteChildrenFirst') : undefined}
        reasonAt="beside"
        onClick={() => (isAsked ? setChoice(unit?.initial ?? '') : remove())}
      >
        {t('common.delete')}
      </Button>
      {first && (
        <p>
          {plural(t, { one: 'sheet.insideOne', other: 'sheet.insideOther' }, count)}{' '}
          <PanelLink onPress={() => select(first.id)}>{t('sheet.insideGo')}</PanelLink>
        </p>
      )}
      <ConfirmDialog
        open={choice !== undefined}
        title={t('sheet.deleteUnitTitle', { name })}
        body={t('sheet.deleteUnitBody')}
        confirmLabel={t('common.delete')}
        cancelLabel={t('common.cancel')}
        onCancel={() => setChoice(undefined)}
        onConfirm={remove}
      >
        {unit ? (
          unit.render(choice ?? unit.initial, setChoice, () => setChoice(undefined))
        ) : (
          <RolesEndedHere
            actorId={id}
            model={records}
            roles={tree.index.operatingModel().roles}
            today={todayDay}
          />
        )}
      </ConfirmDialog>
    </div>
  )
}
