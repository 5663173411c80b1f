/*
 * Shows the bands, a page dialog within a frame, and the arriving page and dialog. `BANDS` is
 * turned into ready props once at load, then drawn both as a stack and one by one.
 */
import { useState } from 'react'

import { Button } from '../buttons/Button.tsx'
import { ArrivingDialog, ArrivingPage } from '../pages/Arriving.tsx'
import { Band, type BandProps, BandStack } from '../pages/Band.tsx'
import { PageDialog } from '../pages/PageDialog.tsx'
import { PlaceHostContext } from '../pages/placeHostContext.ts'
import { SampleRows } from './SampleRows.tsx'

const ignore = () => {}

/**
 * `act` is shorthand for a button label: the map takes it out and puts a small button in `action`.
 * Bands without it, such as `finding` and `plain`, get an undefined `action`.
 */
const BANDS: (BandProps & { id: string; act?: string })[] = [
  {
    id: 'agent',
    tone: 'agent',
    title: 'An agent is at work.',
    detail: 'It has made 12 changes in Metering.',
    act: 'Stop',
  },
  {
    id: 'day',
    tone: 'looking',
    title: 'You see 1 January 2028.',
    detail: 'Nothing can be changed on this day.',
    act: 'Back to today',
  },
  {
    id: 'finding',
    tone: 'finding',
    title: 'No one answers for Letter press.',
    position: { at: 3, total: 14, onPrevious: ignore, onNext: ignore },
  },
  {
    id: 'moving',
    tone: 'editing',
    title: 'Moving Field service.',
    detail: 'Choose the unit it comes under.',
    act: 'Cancel',
  },
  { id: 'version', tone: 'info', title: 'A new version is ready.', act: 'Restart' },
  {
    id: 'folder',
    tone: 'problem',
    title: 'The folder cannot be written.',
    detail: 'Your changes wait here.',
    act: 'Try again',
  },
  { id: 'plain', title: 'Choose a context first.' },
].map(
  ({ act, ...band }) =>
    ({ ...band, action: act && <Button size="small">{act}</Button> }) as BandProps & { id: string },
)

export function Bands() {
  return (
    <SampleRows title="Bands">
      <BandStack bands={BANDS} />
      <div>
        {BANDS.map((band) => (
          <Band key={band.id} {...band} />
        ))}
      </div>
    </SampleRows>
  )
}

export function PagesInFrame() {
  // Filled by the `ref` on the empty div. The first render has no element yet, so the context
  // holds `undefined` and the dialog is left out; attaching the div sets the state and renders
  // again with both in place. Rendering the dialog at once would give it a context with no host.
  const [page, setPage] = useState<HTMLElement | null>(null)
  return (
    <PlaceHostContext value={{ page: page ?? undefined }}>
      <Band title="The frame around the page" />
      <div style={{ position: 'relative', height: '80vh' }}>
        <div ref={setPage} />
        {page && (
          <PageDialog aria-label="Decisions">
            <Band tone="info" title="A page in the frame." detail="It covers the view." />
            <input aria-label="Name" defaultValue="Escape leaves this field first" />
          </PageDialog>
        )}
      </div>
    </PlaceHostContext>
  )
}

export function PagesArriving() {
  return <ArrivingPage />
}

export function DialogsArriving() {
  return <ArrivingDialog />
}
