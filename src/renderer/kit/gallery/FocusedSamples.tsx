/*
 * Shows the focused writing window with an aside, an error and a refused save at once. The chosen
 * view is held in state, so switching works, while saving and cancelling do nothing.
 */
import { useState } from 'react'

import { FocusedWindow, type WritingView } from '../pages/FocusedWindow.tsx'

const ignore = () => {}

export function Focused() {
  const [view, see] = useState<WritingView>('write')
  return (
    <FocusedWindow
      number="ADR-0019"
      title="Hourly readings stay in our own store"
      views={{ value: view, onChange: see, beside: true }}
      aside={<p style={{ padding: 'var(--s-4)' }}>What the principles say about it.</p>}
      changed={false}
      saveRefused="Nothing has changed."
      error="The folder cannot be written."
      onSave={ignore}
      onCancel={ignore}
    >
      <p style={{ padding: 'var(--s-5)' }}>From 2027 every new meter sends a value each hour.</p>
    </FocusedWindow>
  )
}
