/*
 * Draws a container as the common tile, naming its technology in the type when one is given.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { CardProps } from './boardCard.ts'
import { BoardTile } from './BoardTile.tsx'

/** A container of an application. */
export function ComponentNode({ data, selected }: CardProps) {
  const { t } = useStrings()
  // A technology of blanks only becomes empty and counts as none.
  const technology = data.element.technology?.trim()
  const type = technology ? t('c4.containerOf', { technology }) : t('c4.container')
  return <BoardTile data={data} selected={selected} shape="component" sub={type} />
}
