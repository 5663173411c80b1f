/*
 * Shows what a page says while it has nothing to show, and the parts that pages are built from.
 * The first sample stacks the states of PageState under one another with fixed props. The second
 * keeps two small states, so its switches and the first settling row react to a press, while the
 * rest stays as given.
 */
import { useState } from 'react'

import { Button } from '../buttons/Button.tsx'
import { LinkLine } from '../pages/LinkLine.tsx'
import { PageHead } from '../pages/PageHead.tsx'
import { PageState } from '../pages/PageState.tsx'
import { Section } from '../pages/Section.tsx'
import { Segmented } from '../pages/Segmented.tsx'
import { SettleRow } from '../pages/SettleRow.tsx'

const ignore = () => {}
/**
 * Shared by the loading and the offline state, the two that offer a way out here.
 */
const back = { label: 'Back to the picture', onPress: ignore }

export function Waiting() {
  return (
    <>
      <PageState
        state="empty"
        title="No decisions yet"
        body="Write down what was chosen and why, while everyone still knows."
        action={{ label: 'New decision', onPress: ignore }}
      />
      <PageState state="loading" wayOut={back} />
      <PageState state="held" title="Waiting for the server" address="https://work.example.org" />
      <PageState state="offline" where="work.example.org" retryIn={12} onRetry={ignore} wayOut={back} />
      <PageState state="unreadable" compact what="The plan" onRetry={ignore} />
    </>
  )
}

const SIDES = [
  { value: 'sections', label: 'Sections' },
  { value: 'source', label: 'Source' },
  { value: 'both', label: 'Both' },
]
/**
 * Gives the values 0 to 3 as strings with numbered labels. The control below is fixed on "2",
 * which is the third of them, as counting starts at 0.
 */
const REGISTERS = Array.from({ length: 4 }, (_, at) => ({ value: `${at}`, label: `Handelsregister ${at}` }))
/**
 * Spread into both settling rows, so they show the same two sides and differ only in label and
 * choice.
 */
const VALUES = { first: 'Live since 2021', second: 'Retiring', firstName: 'yours', secondName: 'Ada’s' }

export function PageParts() {
  // Both segmented controls for the sides read and set this, so the normal and the quiet one
  // always show the same choice.
  const [side, choose] = useState('sections')
  // Typed as the two sides, since the starting value alone would make it a plain string. Only the
  // Lifecycle row sets it; the Owner row is fixed on second and gets no onChoose.
  const [kept, keep] = useState<'first' | 'second'>('first')
  return (
    <div style={{ display: 'grid', gap: 'var(--s-4)', padding: 'var(--s-5)' }}>
      <PageHead
        title="Meter register"
        meta="Application, live since 2021"
        actions={<Button>Export</Button>}
      />
      <Segmented label="View" options={SIDES} value={side} onChange={choose} />
      <Segmented quiet label="Quiet" options={SIDES} value={side} onChange={choose} />
      <div style={{ minWidth: 0 }}>
        <Segmented label="Register" options={REGISTERS} value="2" onChange={ignore} />
      </div>
      <LinkLine
        label="Also:"
        links={[
          { label: 'Roles', onPress: ignore, current: true },
          { label: 'Rules', onPress: ignore },
        ]}
      />
      <Section title="What changed meanwhile">
        <SettleRow label="Lifecycle" {...VALUES} chosen={kept} onChoose={keep} />
        <SettleRow label="Owner" {...VALUES} chosen="second" />
      </Section>
    </div>
  )
}
