/*
 * Draws the bar above the matrix, from which its extent, unit and filters are set and new
 * responsibilities are added. Two kinds of state are changed here: setLook says which part is
 * looked at, and setMatrixView says how it is filtered. Neither result is kept in this component;
 * it comes back through the shown matrix and the matrix view. Whether the arranging panel is open
 * belongs to the parent.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Select } from '#renderer/kit/fields/Select.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FilterWords } from '#renderer/kit/list/FilterWords.tsx'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { newResponsibility } from '../edits/newRecords.ts'
import { useLook } from '../look.ts'
import { MARK_WORD } from '../matrix/dutyWords.ts'
import { groupsOf } from '../matrix/matrixRows.ts'
import { DUTY_MARKS } from '../matrix/matrixView.ts'
import { useOperating } from '../operatingParts.ts'
import { ExportMenu } from './ExportMenu.tsx'
import type { ShownMatrix } from './shownMatrix.ts'

interface GridBarProps {
  readonly shown: ShownMatrix
  readonly arranging: boolean
  /**
   * Called with the state that is wanted, the opposite of arranging, and not with a mere toggle.
   */
  readonly onArrange: (isOn: boolean) => void
}

/** Says how much of the matrix shows, and adds to it. */
export function GridBar({ shown, arranging, onArrange }: GridBarProps) {
  const { t } = useStrings()
  const { makeId } = useParts().props
  const { add, facts, matrixView: view, model, readOnly, setMatrixView } = useOperating()
  const [, setLook] = useLook()
  // The part also goes to newResponsibility, so that a new row is made with the group in view
  // known. The look gives the unit to go back to when the whole is switched off.
  const { look, part, unit } = shown
  const { roles, responsibilities } = model
  // The marks filter is offered when some duty carries a certainty, but also while marks are still
  // chosen. Otherwise a filter could outlive the last marked duty and leave no field to take it
  // off.
  const hasMarks =
    view.marks.length > 0 || roles.some(({ duties }) => duties.some(({ certainty }) => certainty))

  // The list of roles turns narrow from 13 roles on; 12 still leaves it as it is. The group with
  // an empty name stays among the options, with words in place of its label, so that rows without
  // a group can be filtered too.
  const fields = [
    ...(hasMarks
      ? [
          {
            id: 'marks',
            label: t('field.certainty'),
            options: DUTY_MARKS.map((mark) => ({ value: mark, label: t(MARK_WORD[mark]) })),
          },
        ]
      : []),
    {
      id: 'roles',
      label: t('operating.filterRoles'),
      narrow: roles.length > 12,
      options: roles.map(({ id, name }) => ({ value: id, label: name })),
    },
    {
      id: 'groups',
      label: t('operating.filterGroups'),
      options: groupsOf(responsibilities).map((group) => ({
        value: group,
        label: group || t('operating.noGroup'),
      })),
    },
  ]
  // The empty value in the unit list stands for all units and becomes undefined before it reaches
  // the look. A filter that onFilters leaves out falls back to an empty list and is thereby
  // cleared. The chosen marks are picked out of DUTY_MARKS, which gives them its fixed order
  // whatever order they were chosen in, and drops words that are no mark.
  return (
    <div className="operating-bar">
      <Segmented
        quiet
        label={t('operating.scopeLabel')}
        value={look.whole ? 'whole' : 'part'}
        onChange={(next) => setLook(next === 'whole' ? { whole: true } : { unit: look.unit })}
        options={[
          { value: 'part', label: t('operating.thisPart') },
          { value: 'whole', label: t('operating.allGroups') },
        ]}
      />
      {facts.units.length > 0 && (
        <span className="operating-unit">
          <Select
            aria-label={t('operating.unit')}
            value={unit?.id ?? ''}
            onChange={(id) => setLook({ unit: id || undefined })}
            options={[
              { value: '', label: t('operating.allUnits') },
              ...facts.units.map(({ id, name }) => ({ value: id, label: name })),
            ]}
          />
        </span>
      )}
      <FilterWords
        noFind
        fields={fields}
        filters={{ marks: view.marks, roles: view.roles, groups: view.groups }}
        onFilters={({ roles: chosen = [], groups = [], marks = [] }) =>
          setMatrixView({
            ...view,
            roles: chosen,
            groups,
            marks: DUTY_MARKS.filter((mark) => marks.includes(mark)),
          })
        }
        actions={
          !readOnly && (
            <Button
              variant="primary"
              data-guide="operating.newResponsibility"
              onClick={() =>
                add(newResponsibility(t('operating.newResponsibilityName'), makeId, model, part))
              }
            >
              {t('operating.newResponsibility')}
            </Button>
          )
        }
      />
      <Button aria-pressed={arranging} onClick={() => onArrange(!arranging)}>
        {t('operating.arrange')}
      </Button>
      <ExportMenu shown={shown} />
    </div>
  )
}
