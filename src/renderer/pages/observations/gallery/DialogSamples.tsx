/*
 * Draws the dialogs and form fields of the page with sample records, each as a component that
 * needs no props. `drawObservations` takes up whatever is exported here under its export name, so
 * the shared values stay unexported. Nothing a visitor confirms, closes or types is kept.
 */
import { AddressDialog } from '../dialogs/AddressDialog.tsx'
import { ConcludeDialog } from '../dialogs/ConcludeDialog.tsx'
import { CauseDraftFields } from '../dialogs/fields/CauseDraftFields.tsx'
import { causeCandidate } from '../dialogs/fields/CausePicker.tsx'
import { LookAlikes } from '../dialogs/fields/LookAlikes.tsx'
import { SectionsField } from '../dialogs/fields/SectionsField.tsx'
import { NewExperimentDialog } from '../dialogs/NewExperimentDialog.tsx'
import { NewSolutionDialog } from '../dialogs/NewSolutionDialog.tsx'
import { ReasonDialog } from '../dialogs/ReasonDialog.tsx'
import { SeenDialog } from '../dialogs/SeenDialog.tsx'
import { BLANK_CAUSE } from '../forms/causeFromDraft.ts'
import { similarTitles } from '../forms/similarTitles.ts'
import { METERING } from './sampleAnalysis.ts'

/**
 * A fixed day, so that the samples do not change with the date on which they are drawn.
 */
const TODAY = '2026-06-10'
const subject = { id: 'o41', label: 'OB-0041 Two meters hang at one address after a move' }
/**
 * Spread before the other props, so a sample can replace `subject` with a fuller one; spread last,
 * this plain one would win.
 */
const answers = { subject, onConfirm: () => false, onClose: () => {} }
const roots = METERING.causes.filter(({ root }) => root)

export const DropASolution = () => <ReasonDialog step="drop" {...answers} />
export const SeeAgain = () => (
  <SeenDialog {...answers} subject={{ ...subject, firstSeen: '2026-03-02' }} today={TODAY} />
)
export const ConcludeAnExperiment = () => (
  <ConcludeDialog
    {...answers}
    subject={{ ...subject, outcome: 'confirmed', from: '2026-06-12' }}
    today={TODAY}
  />
)
export const PlanAnExperiment = () => <NewExperimentDialog {...answers} />
export const AddressACause = () => <AddressDialog {...answers} causes={roots} />
export const ProposeASolution = () => <NewSolutionDialog {...answers} causes={roots} causeId="c8" />

/**
 * Words under four letters fall away when titles are compared, which leaves `swap` and `records`,
 * the latter cut to `recor`. A cause must share both to appear among the look-alikes, and at most
 * three do.
 */
const draft = { ...BLANK_CAUSE, title: 'A swap is two records' }

export const WriteACause = () => (
  <div className="gallery obs-form">
    <CauseDraftFields draft={draft} onChange={() => {}}>
      <LookAlikes
        title="Already there"
        act={{ label: 'Use this one' }}
        rows={similarTitles(draft.title, METERING.causes).map((cause) => ({
          ...causeCandidate(cause),
          tip: '',
        }))}
        onUse={() => {}}
      />
    </CauseDraftFields>
  </div>
)
/**
 * With one section filled and the other empty, both states are drawn side by side.
 */
export const WriteInSections = () => (
  <div className="gallery">
    <SectionsField
      label="Description"
      body="## What was seen"
      onChange={() => {}}
      sections={[
        { key: 'saw', label: 'What was seen', value: 'Two meters', example: 'What happened' },
        { key: 'evidence', label: 'Evidence', value: '', example: 'Numbers, a message, a picture' },
      ]}
    />
  </div>
)
