/*
 * Shows three dialogs whose `open` prop is constant and whose close handler does nothing, so they
 * stay on show. The first keeps a live choice in state, while the other two are wholly fixed by
 * their props. None of the answers passed in `actions` has a handler, so pressing one changes
 * nothing in the sample.
 */
import { useState } from 'react'

import { Dialog } from '../dialogs/Dialog.tsx'
import { DialogChoices } from '../dialogs/DialogChoices.tsx'
import { DialogDanger, DialogFacts } from '../dialogs/DialogFacts.tsx'
import { KeySheet } from '../dialogs/KeySheet.tsx'

const ignore = () => {}

export function DialogsChoice() {
  // Must start as one of the option values below, here `moved`; choosing the other one sets
  // `renamed`, which is the option flagged as danger.
  const [kept, keep] = useState('moved')
  return (
    <Dialog
      open
      title="Merge OB-0041 and OB-0040"
      onClose={ignore}
      actions={{ cancel: { label: 'Cancel' }, outcome: { label: 'Merge' } }}
    >
      <DialogChoices
        label="Which one to keep"
        value={kept}
        onChange={keep}
        options={[
          {
            value: 'moved',
            label: 'Keep “Two meters hang at one address after a move”',
            effect: 'The 2 sightings and the comments of the other move here.',
          },
          {
            value: 'renamed',
            label: 'Keep “Same place listed twice after street renaming”',
            effect: 'Sightings move there, but the weight “fix” is lost.',
            danger: true,
          },
        ]}
      />
      <DialogFacts title="Three records link to them">Their links lead to the one you keep.</DialogFacts>
    </Dialog>
  )
}

/**
 * Puts an error and a working outcome side by side, so that both looks fit in one picture. Initial
 * focus is asked for on Cancel, not on the destructive answer.
 */
export function DialogsDanger() {
  return (
    <Dialog
      open
      size="m"
      steady
      title="Remove the Handelsregisterdatenaustauschschnittstelle?"
      onClose={ignore}
      error="The folder cannot be written."
      actions={{
        cancel: { label: 'Cancel', autoFocus: true },
        also: [{ label: 'Remove, keep the people' }],
        outcome: { label: 'Remove all', danger: true, working: true },
        aside: [{ label: 'Copy as text' }],
      }}
    >
      <p>Four people answer for it.</p>
      <DialogDanger title="This cannot be undone">The people file is rewritten at once.</DialogDanger>
    </Dialog>
  )
}

const EDITING = [
  { label: 'Undo', keys: ['Ctrl+Z'] },
  { label: 'Redo', keys: ['Ctrl+Shift+Z', 'Ctrl+Y'] },
  { label: 'Duplicate what is selected, with the lines between them', keys: ['Ctrl+D'] },
]

/**
 * All four groups point at the same `EDITING` array, so an edit to one row shows up four times.
 */
export function DialogsKeySheet() {
  return (
    <KeySheet
      open
      title="Keyboard"
      closeLabel="Close"
      orWord="or"
      onClose={ignore}
      groups={['Selection', 'Editing', 'View', 'General'].map((title) => ({ title, rows: EDITING }))}
    />
  )
}
