import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { chordName, isMac } from '#shared/words/keyNames.ts'

import { pictureCounts } from './analysis/openEnds.ts'
import { PictureLegend } from './picture/PictureLegend.tsx'
import { FactRow } from './readers/parts/FactRow.tsx'
import { useReader } from './readers/readerContext.ts'
import { chainPhases } from './stages/phaseRows.ts'
import type { LookedAt } from './useStageView.ts'

interface HowToReadProps {
  readonly looked: LookedAt
  readonly onClose: () => void
}

/** Explains the marks of the picture, and the ways to move in it. */
export function HowToRead({ looked, onClose }: HowToReadProps) {
  const { t, language } = useStrings()
  const { here, explainedAbove: above } = useReader()
  const counts = pictureCounts(looked.scopes, here, { ...(above && { above }) })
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
      <ul className="obs-phases">
        {chainPhases(counts, t).map(({ count, label }) => (
          <li key={label}>
            <strong>{count}</strong> {label}
          </li>
        ))}
      </ul>
      <PictureLegend hasBelow={looked.view.showsBelow} />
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
