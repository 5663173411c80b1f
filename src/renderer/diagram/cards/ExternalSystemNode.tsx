import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { CardProps } from './boardCard.ts'
import { BoardTile } from './BoardTile.tsx'

/** A system of somebody else; one with a note says by that where it belongs. */
export function ExternalSystemNode({ data, selected }: CardProps) {
  const { t } = useStrings()
  const { note, element } = data
  const about = [!note && t('node.external'), element.vendor].filter(Boolean).join(' · ')
  return <BoardTile data={data} selected={selected} shape="externalSystem" outside about={about} />
}
