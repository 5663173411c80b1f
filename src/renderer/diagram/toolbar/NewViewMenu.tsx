import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { AddIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { DiagramCalls } from '../editorShell/editorParts.ts'

/** Begins a new view: with the question which kind, where there is a choice. */
export function NewViewMenu({ diagrams }: { readonly diagrams: DiagramCalls }) {
  const { t } = useStrings()
  const make = diagrams.onNewView ?? diagrams.onCreateLayer7
  if (!make) return null
  return (
    <IconButton
      size="small"
      label={t('toolbar.newView')}
      aria-haspopup="dialog"
      data-guide="shell.newView"
      onClick={make}
    >
      <AddIcon />
    </IconButton>
  )
}
