/*
 * Shows the dialog for saving a picture and the strip with its title, filled with fixed texts.
 * Only the switch for the title block has state behind it; the other handlers do nothing or
 * resolve at once, so using them leaves the props as they are.
 */
import { useState } from 'react'

import { Switch } from '../fields/Switch.tsx'
import { PictureDialog } from '../pictures/PictureDialog.tsx'
import { PictureTheme, PictureTitleFields } from '../pictures/PictureOptions.tsx'
import { PictureTitleStrip } from '../pictures/PictureTitleStrip.tsx'

const ignore = () => {}

export function PictureOfBoard() {
  // The dialog reports a change through onChange and gets the new value back as on.
  const [titled, setTitled] = useState(true)
  return (
    <PictureDialog
      name="Metering and billing today"
      onSave={async () => {}}
      onClose={ignore}
      titleBlock={{
        on: titled,
        onChange: setTitled,
        // A function, not an element, so that whoever draws the fields can say at that moment
        // whether they are disabled.
        fields: (disabled) => (
          <PictureTitleFields
            values={{ client: '', author: 'Jonas Brede', date: '' }}
            clientFrom="Vennmark Water"
            disabled={disabled}
            onChange={ignore}
          />
        ),
      }}
      warning="This is a very large picture."
      facts="6192 × 4400 pixels"
      preview={<p role="status">Drawing…</p>}
    >
      <PictureTheme value="light" onChange={ignore} />
      <Switch label="Line labels" checked onChange={ignore} />
    </PictureDialog>
  )
}

export function PictureTitle() {
  return (
    <PictureTitleStrip
      title="Metering and billing today"
      client="Wasserversorgungsgesellschaft Vennmark"
      author="Jonas Brede"
      date="12 June 2026"
    />
  )
}
