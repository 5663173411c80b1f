import { ConfirmDialog } from '../dialogs/ConfirmDialog.tsx'
import { OpenIntoDialog } from '../prompts/OpenIntoDialog.tsx'

const ignore = () => {}
const file = {
  file: 'Water 2027',
  here: 'Metering',
  holdsName: 'Vennmark Water',
  holds: '17 scopes, 41 views',
}

export function PromptsConfirm() {
  return (
    <ConfirmDialog
      open
      title="Delete this view?"
      body="The placements on it are lost. The elements stay in the model."
      confirmLabel="Delete"
      cancelLabel="Cancel"
      onCancel={ignore}
      onConfirm={ignore}
    />
  )
}

export function PromptsOpenInto() {
  return <OpenIntoDialog question={{ ...file, canGoElsewhere: true, below: 3 }} onAnswer={ignore} />
}

export function PromptsReplace() {
  return (
    <OpenIntoDialog question={{ ...file, canGoElsewhere: false, canSaveCopyFirst: true }} onAnswer={ignore} />
  )
}
