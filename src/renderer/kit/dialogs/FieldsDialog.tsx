import { CompactForms } from '../fields/CompactForms.tsx'
import { Dialog, type DialogProps } from './Dialog.tsx'

/** A dialog of ready-made fields. */
export function FieldsDialog({ children, ...dialog }: DialogProps) {
  return (
    <Dialog {...dialog}>
      <CompactForms>{children}</CompactForms>
    </Dialog>
  )
}
