import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { chordName, isMac } from '#shared/words/keyNames.ts'

import { PictureLegend } from './picture/PictureLegend.tsx'
import { FactRow } from './readers/parts/FactRow.tsx'

interface HowToReadProps {
  readonly hasBelow: boolean
  readonly onClose: () => void
}

/** Explains the marks of the picture, and the ways to move in it. */
export function HowToRead({ hasBelow, onClose }: HowToReadProps) {
  const { t, language } = useStrings()
  const keys = (...chord: readonly string[]) => chordName(chord, isMac(), language)
  const ways = {
    'observation.zoomIn': keys('Mod', '+'),
    'observation.zoomOut': keys('Mod', '-'),
    'observation.zoomWheel': t('observation.zoomWheelKeys', { mod: keys('Mod') }),
    'observation.zoomHome': keys('Mod', '0'),
    'observation.zoomFit': keys('Shift', '1'),
    'observation.zoomMove': t('observation.zoomMoveKeys'),
  }
  return (
    <Dialog
      open
      size="m"
      title={t('observation.howToRead')}
      onClose={onClose}
      actions={{ outcome: { label: t('common.close'), onClick: onClose } }}
    >
      <PictureLegend hasBelow={hasBelow} />
      <h3 className="obs-howto__title">{t('observation.zoomTitle')}</h3>
      <dl className="obs-facts">
        {Object.entries(ways).map(([way, how]) => (
          <FactRow key={way} label={t(way)}>
            {how}
          </FactRow>
        ))}
      </dl>
      <p>{t('observation.zoomSaid')}</p>
    </Dialog>
  )
}
