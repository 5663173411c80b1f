import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { chordName, isMac } from '#shared/words/keyNames.ts'

import { pictureCounts } from './analysis/openEnds.ts'
import { PictureLegend } from './picture/PictureLegend.tsx'
import { FactRow } from './readers/parts/FactRow.tsx'
import { useReader } from './readers/readerContext.ts'
import { SolutionsLegend } from './solutionsMap/SolutionsLegend.tsx'
import { useStage } from './stageContext.ts'
import { chainPhases, solutionPhases } from './stages/phaseRows.ts'

/** Explains the marks of the picture, and the ways to move in it. */
export function HowToRead({ onClose }: { readonly onClose: () => void }) {
  const { t, language } = useStrings()
  const { opening, looked } = useStage()
  const { stage } = opening
  const { here, explainedAbove: above } = useReader()
  const { scopes, view, filters } = looked
  const { filtering, visible } = filters.result
  const phases =
    stage === 'solutions'
      ? solutionPhases(view.own.solutions, view.plans, t)
      : chainPhases(
          pictureCounts(scopes, here, { ...(above && { above }), ...(filtering && { visible }) }),
          t,
        )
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
        {phases.map(({ count, label, isBright }) => (
          <li key={label} data-bright={isBright}>
            <strong>{count}</strong> {label}
          </li>
        ))}
      </ul>
      {stage === 'solutions' ? <SolutionsLegend /> : <PictureLegend hasBelow={view.showsBelow} />}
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
