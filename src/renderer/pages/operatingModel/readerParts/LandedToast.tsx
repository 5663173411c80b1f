import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Toast } from '#renderer/kit/notices/Toast.tsx'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import { useOperating } from '../operatingParts.ts'
import type { BroughtIn } from '../useLibraryStep.ts'

/** What is told of the last step with the libraries. */
export interface LandedNote {
  /** Every note has its own. */
  readonly key: number
  readonly said: BroughtIn | 'notUndone'
  readonly undo?: () => void
}

/** Says what came in from a library, and takes it back. */
export function LandedToast() {
  const { t } = useStrings()
  const { landed, forget } = useOperating().libraries
  return (
    <Toast
      toast={
        landed && {
          key: landed.key,
          message: landedWords(landed.said, t),
          undo: landed.undo && { onPress: landed.undo },
        }
      }
      onClose={forget}
    />
  )
}

function landedWords(said: LandedNote['said'], t: Translate): string {
  if (said === 'notUndone') return t('operating.notUndone')
  const { made, reused, library } = said
  const words = [
    made > 0
      ? plural(t, { one: 'operating.landedOne', other: 'operating.landedOther' }, made, {
          library: library.name,
        })
      : t('operating.landedNothing', { library: library.name }),
    reused > 0 &&
      plural(t, { one: 'operating.landedReusedOne', other: 'operating.landedReusedOther' }, reused),
    made > 0 && t('operating.landedNew'),
  ]
  return words.filter(Boolean).join(' ')
}
