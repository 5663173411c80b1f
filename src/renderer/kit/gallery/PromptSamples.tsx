/*
 * Puts the dialogs that ask, warn or report in front of the viewer, each in one fixed situation,
 * together with the control for the text size. Every handler is the same empty function and the
 * dialogs that take open get it as a constant, so no answer given here closes or changes one.
 * Where a dialog has two forms, there is one sample for each.
 */
import { ConfirmDialog } from '../dialogs/ConfirmDialog.tsx'
import { OpenIntoDialog } from '../prompts/OpenIntoDialog.tsx'
import { PasswordDialog } from '../prompts/PasswordDialog.tsx'
import { ShareLinkDialog } from '../prompts/ShareLinkDialog.tsx'
import { SnapshotDialog } from '../prompts/SnapshotDialog.tsx'
import { UnderWayDialog } from '../prompts/useUnderWay.tsx'
import { TextSizeControl } from '../settings/TextSizeControl.tsx'
import { Row, SampleRows } from './SampleRows.tsx'

const ignore = () => {}
/**
 * Spread first into both questions of OpenIntoDialog, so the two samples differ only in the flags
 * written after it.
 */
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

/**
 * The counterpart of PromptsOpenInto: canGoElsewhere is false, and saving a copy first is
 * possible.
 */
export function PromptsReplace() {
  return (
    <OpenIntoDialog question={{ ...file, canGoElsewhere: false, canSaveCopyFirst: true }} onAnswer={ignore} />
  )
}

export function PromptsNewPassword() {
  return (
    <PasswordDialog
      open
      mode="set"
      about={{ name: 'Vennmark Water', holds: '17 scopes and 41 views' }}
      onCancel={ignore}
      onConfirm={ignore}
    />
  )
}

/**
 * Here about carries only the file's name, where the sample with mode set also says what is held.
 * The error stands from the start, as after a failed try.
 */
export function PromptsPassword() {
  return (
    <PasswordDialog
      open
      mode="enter"
      about={{ file: 'Water 2027' }}
      error="This password does not open the file. If you are sure of it, the file is damaged."
      onCancel={ignore}
      onConfirm={ignore}
    />
  )
}

export function PromptsShareLink() {
  return (
    <ShareLinkDialog
      answer={{ link: 'https://work.vennmark.example/#/customers/metering/observations/OB-0041' }}
      onCopy={ignore}
      onClose={ignore}
    />
  )
}

/**
 * An answer carries either a link, as in PromptsShareLink, or a refusal as here. Only this sample
 * passes place and onSaveCopy.
 */
export function PromptsNoLink() {
  return (
    <ShareLinkDialog
      answer={{ refused: 'share.noAddress' }}
      place="a folder on this machine"
      onCopy={ignore}
      onClose={ignore}
      onSaveCopy={ignore}
    />
  )
}

export function PromptsSnapshot() {
  return (
    <SnapshotDialog
      open
      keeping
      suggested
      of="Metering"
      draft="Two applications added, one plan moved"
      onCancel={ignore}
      onTake={ignore}
    />
  )
}

export function PromptsUnderWay() {
  return <UnderWayDialog title="Opening “Water 2027”…" />
}

export function TextSizes() {
  // Four steps are offered but three rows drawn: 90 is the lowest, 100 the normal one and 150 the
  // highest, so both ends of the range can be seen.
  const sizes = { steps: [90, 100, 125, 150], normal: 100, onChoose: ignore }
  return (
    <SampleRows title="Text size">
      {[90, 100, 150].map((size) => (
        <Row key={size} of={`${size}`}>
          <TextSizeControl {...sizes} size={size} />
        </Row>
      ))}
    </SampleRows>
  )
}
