import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { OfferedPlace } from '../requests/doubleClicks.ts'

interface InsideChoiceProps {
  readonly offers: readonly OfferedPlace[]
  readonly onClose: () => void
}

/** Where a card leads that opens more than one place. */
export function InsideChoice({ offers, onClose }: InsideChoiceProps) {
  const { t } = useStrings()
  return (
    <Dialog
      open
      title={t('menu.openInside')}
      onClose={onClose}
      actions={{ cancel: { label: t('common.cancel'), onClick: onClose } }}
    >
      <div className="bk-places" data-testid="inside-choice">
        {offers.map(({ key, label, open }, index) => (
          <Button
            key={key}
            autoFocus={index === 0}
            onClick={() => {
              onClose()
              open()
            }}
          >
            {label}
          </Button>
        ))}
      </div>
    </Dialog>
  )
}
