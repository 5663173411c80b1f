import './blocks.css'
import { GuidanceFrame } from '#renderer/kit/guidance/GuidanceFrame.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { BlockPage } from './BlockPage.tsx'
import { BlocksRegisterPage } from './register/BlocksRegisterPage.tsx'

/** The building blocks that matter at a home, and each of them read in full. */
export function BlocksPage() {
  const { t } = useStrings()
  const { moves } = useParts()
  const { scope, id, list } = usePlace()
  const toList = () => moves.go({ scope, page: 'blocks', ...(list !== undefined && { list }) })
  return (
    <PageDialog open onClose={id === undefined ? moves.close : toList} aria-label={t('blocks.registerTitle')}>
      <GuidanceFrame tab="blocks" onGo={(page) => moves.go({ scope: ROOT_SCOPE, page })}>
        {id === undefined ? <BlocksRegisterPage /> : <BlockPage key={id} id={id} onClose={toList} />}
      </GuidanceFrame>
    </PageDialog>
  )
}
