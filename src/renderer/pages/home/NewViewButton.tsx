import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { newViewChoices } from '#renderer/records/scopeTree/newViewChoices.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useHome } from './homeContext.ts'

interface NewViewProps {
  readonly label: string
  readonly variant?: 'plain' | 'primary'
}

/** Makes a view in the scope of the home. */
export function NewViewButton({ label, variant = 'plain' }: NewViewProps) {
  const { t } = useStrings()
  const { open } = useParts().organisation
  const { drawingOrigin } = useShell()
  const { path, dialogs } = useHome()
  const addLandscape = () => dialogs.addBoard(path)
  if (!open) {
    return (
      <Button variant={variant} data-guide="org.newBoard" onClick={addLandscape}>
        {t('common.newDiagram')}
      </Button>
    )
  }
  const choices = newViewChoices(t, addLandscape, (kind) => open(path, { page: 'make', kind }), {
    canDraw: drawingOrigin?.() !== undefined,
  })
  return <MenuButton variant={variant} label={label} items={choices} data-guide="org.newBoard" />
}
