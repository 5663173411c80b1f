import './start.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { AddIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { ClaimsAnswer } from '../answers/sheetClaims.ts'
import { ADD_MARK } from '../poster/posterMarks.ts'
import type { SheetAuthor } from './author.ts'
import { TakeFromAbove } from './TakeFromAbove.tsx'

interface AreaAddsProps {
  readonly author: SheetAuthor
  readonly claims: ClaimsAnswer | undefined
}

/** Adds further areas below those of a sheet. */
export function AreaAdds({ author, claims }: AreaAddsProps) {
  const { t } = useStrings()
  return (
    <div className="area-adds" {...{ [ADD_MARK]: '' }}>
      <Button
        variant="quiet"
        size="small"
        icon={<AddIcon size={14} />}
        title={t('sheet.newArea')}
        aria-label={t('sheet.newArea')}
        onClick={() => author.made(author.addArea(t('sheet.nameArea')))}
      >
        {t('sheet.addArea')}
      </Button>
      <TakeFromAbove claims={claims} />
    </div>
  )
}
