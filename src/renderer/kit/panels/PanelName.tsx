import './panel.css'
import { PressName } from '../tabs/PressName.tsx'
import type { Renaming } from '../tabs/useRenaming.ts'

export interface PanelNameProps extends Omit<Renaming, 'subject'> {
  /** The id of what is named. */
  nameOf?: Renaming['subject']
  /** The name stands inside a heading already. */
  unheaded?: boolean | undefined
}

const CLASSES = {
  heading: 'kit-panel__name',
  press: 'kit-panel__namePress',
  field: 'kit-panel__nameField',
  refused: 'kit-panel__refused',
}

export function PanelName({ nameOf, unheaded = false, ...renaming }: PanelNameProps) {
  return <PressName {...renaming} subject={nameOf} heading={unheaded ? 'span' : 'h2'} classes={CLASSES} />
}
