/*
 * Draws every export of the three icon modules at its default size and at 32, labelled by name.
 */
import type { ComponentType } from 'react'

import * as acts from '../icons/ActIcons.tsx'
import * as boards from '../icons/BoardIcons.tsx'
import * as records from '../icons/RecordIcons.tsx'
import { SampleRows } from './SampleRows.tsx'

export function Icons() {
  // The modules may export nothing but components, and names must differ across them, as they
  // serve as React keys.
  const icons: [string, ComponentType<{ size?: number }>][] = [acts, records, boards].flatMap((file) =>
    Object.entries(file),
  )
  return (
    <SampleRows title="Icons">
      <ul className="gallery__icons">
        {icons.map(([name, Icon]) => (
          <li key={name}>
            <Icon /> <Icon size={32} /> {name.replace(/Icon$/, '')}
          </li>
        ))}
        <li>
          <records.AgentIcon filled /> <records.AgentIcon size={32} filled /> Agent, filled
        </li>
      </ul>
    </SampleRows>
  )
}
