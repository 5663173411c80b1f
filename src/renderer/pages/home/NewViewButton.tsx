import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { newViewChoices } from '#renderer/records/scopeTree/newViewChoices.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useHome } from './homeContext.ts'

/** Makes a view in the scope of the home. */
export function NewViewButton({ label }: { readonly label: string }) {
  const { t } = useStrings()
  const { open } = useParts().organisation
  const { path, dialogs } = useHome()
  const addLandscape = () => dialogs.addBoard(path)
  if (!open) {
    return (
      <Button data-guide="org.newBoard" onClick={addLandscape}>
        {t('common.newDiagram')}
      </Button>
    )
  }
  const choices = newViewChoices(t, addLandscape, (kind) => open(path, { page: 'make', kind }))
  return <MenuButton label={label} items={choices} data-guide="org.newBoard" />
}
