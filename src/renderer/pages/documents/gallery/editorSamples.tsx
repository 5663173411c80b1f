import { type ReactNode, useState } from 'react'

import { FocusedWindow } from '#renderer/kit/pages/FocusedWindow.tsx'
import { wordCount } from '#renderer/model/documents/wordCount.ts'
import type { Referable } from '#renderer/model/references/referables.ts'
import { AttachmentsProvider } from '#renderer/records/documents/AttachmentsProvider.ts'
import { PictureKeeperProvider } from '#renderer/records/documents/pictureKeeper.ts'
import { useWritingView } from '#renderer/records/documents/useWritingView.ts'
import { PicturesProvider } from '#renderer/records/pictures/PicturesProvider.tsx'
import { ReferencesProvider } from '#renderer/records/references/referencesContext.ts'

import { MarkdownEditor, type MarkdownEditorProps } from '../editor/MarkdownEditor.tsx'
import { FlowPlainPart } from '../flow/FlowPlainPart.tsx'
import { MarkdownFlow, MarkdownFlowBar } from '../flow/MarkdownFlow.tsx'
import { MarkdownFlowBeside } from '../flow/MarkdownFlowBeside.tsx'
import { MarkdownView } from '../viewer/MarkdownView.tsx'

const TEXT = `Every meter and where it hangs

It says who fitted a meter and when it must be changed. It is the one place that gives out meter numbers. [[Billing]] and [[Leak watch]] ask it, and never keep a list of their own.

## What is in it

| Record | How many | Changes |
|---|--:|--:|
| Meter | 412,000 | 41,000 a year |
| Meter place | 409,500 | 6,000 a year |

## A swap, step by step

\`\`\`mermaid
sequenceDiagram
Crew app->>Meter register: old meter, new meter, photo
\`\`\`

## Known trouble

Two meters can hang at one place after a move.

- [x] Say it in the crew app
- [ ] Join both halves of a swap
`

const REFERABLES: readonly Referable[] = ['Billing', 'Leak watch', 'Meter register'].map((name) => ({
  kind: 'element',
  key: name,
  label: name,
  detail: 'Application',
  markdown: `[[${name}]]`,
  block: false,
}))
const REFERENCES = { referables: () => REFERABLES, draw: () => undefined }
const ATTACHMENTS = { add: async () => 'file', href: (id: string) => id }
const KEEPER = { add: async () => 'map.png', remove: () => {}, usedBy: () => ['Billing'] }
const LIBRARY = ['map.png', 'meter-cupboard.jpg'].map((name) => ({
  name,
  mediaType: 'image/png',
  contentAddress: `sha256:${name}`,
  size: 1,
  width: 4,
  height: 3,
}))
const SOURCE = { bytesAt: async () => undefined }

function InScope({ children }: { children: ReactNode }) {
  return (
    <PicturesProvider source={SOURCE} scope="metering" path="metering" library={LIBRARY} onFailure={() => {}}>
      <PictureKeeperProvider value={KEEPER}>
        <AttachmentsProvider value={ATTACHMENTS}>
          <ReferencesProvider value={REFERENCES}>{children}</ReferencesProvider>
        </AttachmentsProvider>
      </PictureKeeperProvider>
    </PicturesProvider>
  )
}

const asRead = (markdown: string) => <MarkdownView markdown={markdown} />

function Written({ text, ...given }: Partial<MarkdownEditorProps> & { text: string }) {
  const [value, write] = useState(text)
  return <MarkdownEditor renderPreview={asRead} takesPictures {...given} value={value} onChange={write} />
}

export function Fields() {
  return (
    <InScope>
      <div style={{ display: 'grid', gap: 'var(--s-4)', maxWidth: '22rem', padding: 'var(--s-4)' }}>
        <Written label="Statement" required text="We keep one sum for each day." autoFocus />
        <Written label="Why" note="for the board" text="" placeholder="Not written yet" />
        <Written label="What follows" text={TEXT} maxRows={6} helper="One line of what gets better." error />
        <Written label="Agreed" text="This one stands fast." disabled />
      </div>
    </InScope>
  )
}

export function Pane() {
  const { view, views } = useWritingView()
  return (
    <InScope>
      <FocusedWindow
        title="Meter register"
        views={views}
        changed={false}
        onSave={() => {}}
        onCancel={() => {}}
      >
        <Written variant="pane" label="Description" text={TEXT} shownAs={view} autoFocus />
      </FocusedWindow>
    </InScope>
  )
}

export function PaneAlone() {
  return (
    <InScope>
      <div style={{ height: '100vh' }}>
        <Written variant="pane" label="Description" text="" template={{ label: 'Template', text: TEXT }} />
      </div>
    </InScope>
  )
}

export function Flow() {
  const [title, write] = useState('Readings are late')
  return (
    <InScope>
      <MarkdownFlow>
        <MarkdownFlowBar words={wordCount(TEXT)} isWriting />
        <MarkdownFlowBeside
          view="side"
          reading={asRead(TEXT)}
          writing={
            <div style={{ display: 'grid', gap: 'var(--s-4)', padding: 'var(--s-4)' }}>
              <FlowPlainPart label="Title" value={title} onChange={write} />
              <Written variant="flow" label="What we saw" text={TEXT} helper="Facts, with their source." />
              <Written variant="flow" label="What it costs" text="" helper="In money or in time." />
            </div>
          }
        />
      </MarkdownFlow>
    </InScope>
  )
}
