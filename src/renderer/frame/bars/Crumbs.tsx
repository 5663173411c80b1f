/*
 * Draws the trail from the topmost scope down to the current one, each name a press that hands its
 * path to onGoHome. Names between the first and the last of the scopes above go into a small menu,
 * so the trail does not grow with the depth. The current scope follows as a press too, and then
 * whatever the caller passes as after.
 */
import './crumbs.css'
import { createContext, type ReactNode, use } from 'react'

import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'

interface Crumb {
  readonly name: string
  readonly path: string
}

/** Hears of every press on a crumb, before the move that it asks for. */
const CrumbPressContext = createContext(() => {})

export interface CrumbsProps {
  /** The scopes above, the organisation first. */
  readonly crumbs: readonly Crumb[]
  readonly current: string
  readonly currentPath: string
  readonly onGoHome: (path: string) => void
  readonly after?: ReactNode
  /** The trail may give way, since nothing else in its row can. */
  readonly capped?: boolean
}

export function Crumbs({ crumbs, current, currentPath, onGoHome, after, capped = true }: CrumbsProps) {
  const { t } = useStrings()
  const heard = use(CrumbPressContext)
  const go = (path: string) => {
    heard()
    onGoHome(path)
  }
  // Takes all but the first and last of the scopes above: of A, B, C, D it folds B and C, while
  // for none, one or two the slice is empty and no menu is drawn.
  const folded = crumbs.slice(1, -1)
  // Compares by identity, which holds since folded is a slice of the same array. At most two
  // crumbs are left, so the menu, drawn before index 1, stands once, between them.
  const shown = crumbs.filter((crumb) => !folded.includes(crumb))

  return (
    <div
      className="kit-trail"
      data-capped={capped || undefined}
      data-testid="crumbs"
      data-guide="shell.crumbs"
    >
      {shown.map((crumb, index) => (
        <span
          key={crumb.path}
          className="kit-trail__above kit-frame__above"
          data-first={index === 0 || undefined}
        >
          {index > 0 && folded.length > 0 && (
            <span className="kit-trail__between" data-testid="crumbs-folded">
              <MoreMenu
                size="small"
                label={t('shell.crumbsBetween')}
                items={folded.map(({ name, path }) => ({ label: name, onSelect: () => go(path) }))}
              />
              <Separator />
            </span>
          )}
          <CrumbPress name={crumb.name} testId={`crumb-${crumb.path}`} onPress={() => go(crumb.path)} />
          <Separator />
        </span>
      ))}
      <span className="kit-trail__current">
        <CrumbPress name={current} testId="crumb-current" onPress={() => go(currentPath)} />
      </span>
      {after}
    </div>
  )
}

const Separator = () => (
  <span className="kit-trail__separator" aria-hidden>
    ›
  </span>
)

interface CrumbPressProps {
  readonly name: string
  readonly testId: string
  readonly onPress: () => void
}

function CrumbPress({ name, testId, onPress }: CrumbPressProps) {
  const { t } = useStrings()
  return (
    <Tooltip title={t('shell.crumbTip', { name })}>
      <button type="button" className="kit-trail__press" data-testid={testId} onClick={onPress}>
        {name}
      </button>
    </Tooltip>
  )
}
