import { writeTyped } from '../drafts/writeTyped.ts'
import { ChangedMeanwhile } from '../propertyRows/ChangedMeanwhile.tsx'
import type { DrawEditor } from '../propertyRows/RowEditing.tsx'
import { Picker, type PickerProps } from './Picker.tsx'

type PickEdit = Pick<PickerProps, 'createLabel' | 'label' | 'onCreate' | 'options' | 'placeholder'>

/** A picker as the editor of a property row, whose value is the id of an option. */
export function pickEdit({ onCreate, ...picker }: PickEdit): DrawEditor {
  return ({ value, hasMoved, commit, cancel, leave }) => (
    <>
      <Picker
        {...picker}
        autoFocus
        idleAtStart
        selected={value}
        onPick={({ id }) => commit(id)}
        onCreate={
          onCreate &&
          ((typed) => {
            cancel()
            writeTyped(hasMoved, () => onCreate(typed))
          })
        }
        onEscape={cancel}
        onLeave={leave}
      />
      {hasMoved && <ChangedMeanwhile />}
    </>
  )
}
