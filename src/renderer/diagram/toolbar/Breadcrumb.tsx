import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { levelUpOf, viewTitle, viewWord } from './levels.ts'

interface BreadcrumbProps {
  readonly model: StoredModel
  /** The inside of an application. */
  readonly view: StoredDiagram
  readonly cameFrom: string | undefined
  readonly pageUp: boolean
  readonly onOpen: (id: string) => void
  readonly onOpenThisView?: (() => void) | undefined
  readonly onMenu?: ((opener: HTMLElement) => void) | undefined
}

/** Stands in place of the tabs inside an application, with the way back out. */
export function Breadcrumb({
  model,
  view,
  cameFrom,
  pageUp,
  onOpen,
  onOpenThisView,
  onMenu,
}: BreadcrumbProps) {
  const { t } = useStrings()
  const up = levelUpOf(model, view, cameFrom)
  const back = up && viewWord(model, up)
  const title = viewTitle(model, view, t)
  const press = pageUp ? () => onOpen(view.id) : onOpenThisView
  const words = (
    <span className="bk-levelbar__words" title={title}>
      {title}
    </span>
  )
  return (
    <div className="bk-levelbar" data-page-up={pageUp || undefined}>
      {up && back && (
        <Button
          size="small"
          variant="quiet"
          title={t('toolbar.backTo', { name: back })}
          aria-label={t('toolbar.backTo', { name: back })}
          data-guide="board.levelUp"
          onClick={() => onOpen(up.id)}
        >
          ‹ <span className="bk-levelbar__words">{back}</span>
        </Button>
      )}
      <span className="bk-levelbar__title">
        {press ? (
          <Button size="small" variant="quiet" aria-haspopup={pageUp ? undefined : 'dialog'} onClick={press}>
            {words}
          </Button>
        ) : (
          words
        )}
      </span>
      {onMenu && (
        <IconButton
          size="small"
          label={t('toolbar.containerMenuOf', { name: title })}
          tip={t('toolbar.containerMenu')}
          aria-haspopup="menu"
          onClick={({ currentTarget }) => onMenu(currentTarget as HTMLElement)}
        >
          <CaretIcon size={10} />
        </IconButton>
      )}
    </div>
  )
}
