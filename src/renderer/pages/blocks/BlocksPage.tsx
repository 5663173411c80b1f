/*
 * Shows the building blocks in a page dialog: the register when the place names no block,
 * otherwise the page of that block. Closing the dialog from a block does the same as its back
 * button. The block page is keyed by id, so going to another block starts it with fresh state.
 */
import './blocks.css'
import { useState } from 'react'

import { GuidanceFrame } from '#renderer/kit/guidance/GuidanceFrame.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { useFrame, useFrameStore, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { BlockPage } from './BlockPage.tsx'
import { BlocksRegisterPage } from './register/BlocksRegisterPage.tsx'

/** The building blocks that matter at a home, and each of them read in full. */
export function BlocksPage() {
  const { t } = useStrings()
  const { moves } = useParts()
  const { scope, id, list } = usePlace()
  const frame = useFrameStore()
  const under = useFrame(frame, 'under') ?? []
  const open = useFrame(frame, 'open')
  const [hasListed, setListed] = useState(false)
  // Set during rendering, so React draws again at once; the check on hasListed keeps that from
  // looping. Once the list has been seen, back leads to it, even for a block that an open scope
  // referred to.
  if (id === undefined && !hasListed) setListed(true)
  const toList = () => moves.go({ scope, page: 'blocks', ...(list !== undefined && { list }) })
  // A block that the open scope referred to leads back there.
  const back =
    open && under.length > 0 && !hasListed
      ? { label: t('doc.close'), onPress: moves.close }
      : { label: t('blocks.backToList'), onPress: toList }
  return (
    <PageDialog
      onClose={id === undefined ? moves.close : back.onPress}
      aria-label={t('blocks.registerTitle')}
    >
      <GuidanceFrame tab="blocks" onGo={(page) => moves.go({ scope: ROOT_SCOPE, page })}>
        {id === undefined ? <BlocksRegisterPage /> : <BlockPage key={id} id={id} back={back} />}
      </GuidanceFrame>
    </PageDialog>
  )
}
