import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { ClaimsAnswer } from '../answers/sheetClaims.ts'
import { ADD_MARK } from '../poster/posterMarks.ts'

/** Takes up a function that a scope above defines; nothing where there is none. */
export function TakeFromAbove({ claims }: { readonly claims: ClaimsAnswer | undefined }) {
  const { t } = useStrings()
  if (!claims || claims.choices.length === 0) return null
  return (
    <span title={t('sheet.fromAboveTitle')} {...{ [ADD_MARK]: '' }}>
      <PickToAdd
        label={t('sheet.fromAbove')}
        field={t('sheet.fromAboveFind')}
        nothing={t('sheet.fromAboveNothing')}
        options={claims.choices}
        data-guide="sheet.fromAbove"
        onPick={(id) => claims.claim(id)}
      />
    </span>
  )
}
