import { type ReactNode, useMemo, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { useSeamWidth } from '#renderer/shell/preferences/useSeamWidth.ts'

import { MapWindowBar } from './bars/MapWindowBar.tsx'
import { AnalysisPicture, type AnalysisPictureProps } from './picture/AnalysisPicture.tsx'
import { useReader } from './readers/readerContext.ts'
import { useStage } from './stageContext.ts'
import { CHAINS_ALL, CHAINS_FIRST, mapWindow } from './stages/mapWindow.ts'

interface CausesMapProps extends Pick<
  AnalysisPictureProps,
  'filter' | 'onAsk' | 'onDragLink' | 'onMenu' | 'onSelect' | 'selectedKey'
> {
  /** Goes to the list of what nobody has asked about. */
  readonly onPile: () => void
  /** How much of it is drawn, and how to read it. */
  readonly foot: ReactNode
}

/** The stage of causes as a picture, of which a person first sees the heaviest chains. */
export function CausesMap({ onPile, foot, ...picture }: CausesMapProps) {
  const { t } = useStrings()
  const { here } = useReader()
  const { looked } = useStage()
  const { filter } = picture
  const { scopes, links, chains, picture: view } = looked
  const [kept, keep] = useSeamWidth(`observations.chains.${here}`, CHAINS_FIRST)
  const [opened, setOpened] = useState<ReadonlySet<string>>(new Set())
  const isWhole = kept === CHAINS_ALL
  const window = useMemo(
    () => mapWindow(chains, here, { limit: isWhole ? 'all' : kept, opened }, links, filter?.visible),
    [chains, here, isWhole, kept, opened, links, filter],
  )
  return (
    <AnalysisPicture
      {...picture}
      scopes={scopes}
      view={view}
      window={window}
      showOverview={isWhole}
      onMore={(card) => {
        if (card.chain === undefined) onPile()
        else setOpened(new Set([...opened, card.chain]))
      }}
      dockExtra={() => (
        <Segmented
          quiet
          label={t('observation.size')}
          options={[
            { value: 'large', label: t('observation.sizeLarge') },
            { value: 'small', label: t('observation.sizeSmall') },
          ]}
          value={view.size}
          onChange={view.setSize}
          data-guide="observations.size"
        />
      )}
      foot={
        <>
          {!filter && (
            <MapWindowBar
              window={window}
              kept={kept}
              loose={chains.loose.length}
              hasBelow={looked.view.showsBelow}
              onKeep={keep}
            />
          )}
          {foot}
        </>
      }
    />
  )
}
