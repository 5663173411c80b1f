import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { WritingView } from '#renderer/kit/pages/FocusedWindow.tsx'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'

import { useOpenText } from './openText.ts'

export function ViewSwitch() {
  const { t } = useStrings()
  const { variant, view, choose, hasRoomBeside } = useOpenText()
  if (!choose) return null
  if (variant !== 'pane') {
    const isReading = view === 'preview'
    return (
      <Button variant="quiet" size="small" onClick={() => choose(isReading ? 'write' : 'preview')}>
        {isReading ? t('md.write') : t('md.preview')}
      </Button>
    )
  }
  return (
    <Segmented<WritingView>
      label={t('md.showing')}
      quiet
      value={view}
      onChange={choose}
      options={[
        { value: 'write', label: t('md.write') },
        ...(hasRoomBeside ? [{ value: 'side', label: t('md.sideBySide') } as const] : []),
        { value: 'preview', label: t('md.preview') },
      ]}
    />
  )
}
