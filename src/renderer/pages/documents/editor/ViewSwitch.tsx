/*
 * Lets the person change between text and preview, and draws nothing where the open text offers no
 * choice, as in a disabled editor or one without a preview.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ViewChoice } from '#renderer/kit/pages/FocusedWindow.tsx'

import { useOpenText } from './openText.ts'

export function ViewSwitch() {
  const { t } = useStrings()
  const { variant, view, choose, hasRoomBeside } = useOpenText()
  if (!choose) return null
  if (variant === 'pane') return <ViewChoice value={view} onChange={choose} beside={hasRoomBeside} />

  // Outside a pane there is no view beside the text, so one button turns between the two.
  const isReading = view === 'preview'
  return (
    <Button variant="quiet" size="small" onClick={() => choose(isReading ? 'write' : 'preview')}>
      {isReading ? t('md.write') : t('md.preview')}
    </Button>
  )
}
