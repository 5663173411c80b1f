/*
 * Shows why a page has no content yet: it is loading, held, empty, offline or unreadable.
 * PageState picks a component by the state field, and each one turns its own props into a
 * StateCard, which draws the common frame. Only loading keeps state of its own, the time waited;
 * the others draw just what they are given.
 */
import '../tabs/spoken.css'
import './pageState.css'
import { type ReactNode, useEffect, useState } from 'react'

import { plural } from '#shared/words/translate.ts'

import { Button } from '../buttons/Button.tsx'
import { useStrings } from '../language/useStrings.ts'

/** A loading state shows nothing before this. */
const QUIET_MS = 1000
/** After this it says that it is slow. */
const SLOW_MS = 10_000

/** How a person can leave a state that takes long, or what they can start with in an empty one. */
export interface WayOut {
  readonly label: string
  readonly onPress: () => void
  readonly dataGuide?: string | undefined
}

interface LoadingState {
  state: 'loading'
  wayOut?: WayOut | undefined
}

interface HeldState {
  state: 'held'
  title: ReactNode
  body?: ReactNode
  /** What it waits for. */
  address?: string | undefined
  actions?: ReactNode
}

interface EmptyState {
  state: 'empty'
  title: ReactNode
  body?: ReactNode
  /** Controls for the first steps that a person can take. */
  steps?: ReactNode
  action?: WayOut | undefined
}

interface OfflineState {
  state: 'offline'
  title?: ReactNode
  where?: string | undefined
  /** In whole seconds. */
  retryIn?: number | undefined
  onRetry?: (() => void) | undefined
  actions?: ReactNode
  wayOut?: WayOut | undefined
  note?: ReactNode
}

interface UnreadableState {
  state: 'unreadable'
  what?: string | undefined
  body?: ReactNode
  onRetry?: (() => void) | undefined
}

/**
 * The common props are joined to each member of the union, so checking state still narrows the
 * rest.
 */
export type PageStateProps = (LoadingState | HeldState | EmptyState | OfflineState | UnreadableState) & {
  compact?: boolean | undefined
  dataGuide?: string | undefined
}

/** The one way in which a page says that it has nothing to show yet, and why. */
export function PageState(page: PageStateProps) {
  // There is no default, so a state added to the union needs a case here or nothing is drawn for
  // it.
  switch (page.state) {
    case 'loading':
      return <Loading {...page} />
    case 'held':
      return <Held {...page} />
    case 'empty':
      return <Empty {...page} />
    case 'offline':
      return <Offline {...page} />
    case 'unreadable':
      return <Unreadable {...page} />
  }
}

interface Common {
  compact?: boolean | undefined
  dataGuide?: string | undefined
}

interface StateCardProps extends Common {
  /**
   * An alert is read out at once, a status when the screen reader is idle. Offline and unreadable
   * use the first, the others the second.
   */
  role: 'status' | 'alert'
  busy?: boolean
  title?: ReactNode
  body?: ReactNode
  children?: ReactNode
}

/**
 * Takes its props by name and spreads none onto the element. The state field that callers pass
 * along within common therefore never reaches the DOM.
 */
function StateCard({ role, busy, title, body, compact, dataGuide, children }: StateCardProps) {
  return (
    <div
      role={role}
      aria-busy={busy}
      className="kit-state"
      data-compact={compact || undefined}
      data-guide={dataGuide}
    >
      {title !== undefined && <strong>{title}</strong>}
      {body !== undefined && <p>{body}</p>}
      {children}
    </div>
  )
}

function Loading({ wayOut, ...common }: LoadingState & Common) {
  const { t } = useStrings()
  const soFar = useWaited()
  // A quick load passes without a flicker: this element has no text and no role, only the busy
  // flag and the guide.
  if (soFar < QUIET_MS) return <div aria-busy data-guide={common.dataGuide} />

  // From 1000 ms the skeleton shows; from 10 000 ms the words about slowness and the way out join
  // it.
  const slow = soFar >= SLOW_MS
  return (
    <StateCard {...common} role="status" busy body={slow ? t('kit.state.slow') : undefined}>
      <span className="kit-spoken">{t('common.arriving')}</span>
      <Skeleton bars={3} />
      {slow && wayOut && <WayOutButton {...wayOut} />}
    </StateCard>
  )
}

/**
 * Gives the last threshold passed and not the exact time: 0, then 1000, then 10 000. So a long
 * wait costs two renders and no ticking.
 */
function useWaited(): number {
  const [soFar, wait] = useState(0)
  useEffect(() => {
    // Both timers start on mounting, so the second fires ten seconds after the start and not after
    // the first. New props do not restart them; only a new mount counts from 0 again.
    const timers = [QUIET_MS, SLOW_MS].map((threshold) => setTimeout(() => wait(threshold), threshold))
    return () => timers.forEach(clearTimeout)
  }, [])
  return soFar
}

/**
 * Without actions a skeleton shows that something is still awaited; with them their row takes its
 * place.
 */
function Held({ title, body, address, actions, ...common }: HeldState & Common) {
  return (
    <StateCard {...common} role="status" title={title} body={body}>
      {address !== undefined && <code>{address}</code>}
      {actions === undefined ? <Skeleton bars={2} /> : <div className="kit-state__row">{actions}</div>}
    </StateCard>
  )
}

function Empty({ title, body, steps, action, ...common }: EmptyState & Common) {
  return (
    <StateCard {...common} role="status" title={title} body={body}>
      {steps !== undefined && <div className="kit-state__row">{steps}</div>}
      {action && <WayOutButton {...action} variant="primary" />}
    </StateCard>
  )
}

/**
 * Does not count down or retry by itself: the owner passes a new retryIn each second and acts on
 * onRetry. A retryIn of 0 is still shown, as only undefined leaves the sentence out.
 */
function Offline({
  title,
  where,
  retryIn,
  onRetry,
  actions,
  wayOut,
  note,
  ...common
}: OfflineState & Common) {
  const { t } = useStrings()
  const body = (
    <>
      {where !== undefined && `${t('kit.state.noAnswer', { where })} `}
      {t('kit.state.nothingLost')}
      {retryIn !== undefined && (
        // The seconds count down, and are not to be read out each time.
        <span aria-live="off">
          {' '}
          {plural(t, { one: 'kit.state.retryInOne', other: 'kit.state.retryIn' }, retryIn)}
        </span>
      )}
    </>
  )
  // The row is drawn only when something stands in it, so no empty one takes up room.
  return (
    <StateCard {...common} role="alert" title={title ?? t('kit.state.offline')} body={body}>
      {(onRetry || actions !== undefined || wayOut) && (
        <div className="kit-state__row">
          {onRetry && <Button onClick={onRetry}>{t('kit.state.tryNow')}</Button>}
          {actions}
          {wayOut && <WayOutButton {...wayOut} variant="quiet" />}
        </div>
      )}
      {note !== undefined && <p>{note}</p>}
    </StateCard>
  )
}

function Unreadable({ what, body, onRetry, ...common }: UnreadableState & Common) {
  const { t } = useStrings()
  // With what given the title names the thing that could not be read; otherwise it stays general.
  const title = what === undefined ? t('kit.state.unreadable') : t('kit.state.unreadableWhat', { what })
  return (
    <StateCard {...common} role="alert" title={title} body={body ?? t('kit.state.unreadableBody')}>
      {onRetry && <Button onClick={onRetry}>{t('common.tryAgain')}</Button>}
    </StateCard>
  )
}

function WayOutButton({
  label,
  onPress,
  dataGuide,
  variant = 'plain',
}: WayOut & { variant?: 'plain' | 'quiet' | 'primary' }) {
  return (
    <Button variant={variant} data-guide={dataGuide} onClick={onPress}>
      {label}
    </Button>
  )
}

/**
 * Hidden from screen readers, which is why Loading adds spoken text of its own. The index can
 * serve as key, since the bars are all alike and never change places.
 */
function Skeleton({ bars }: { bars: number }) {
  return (
    <div className="kit-skeleton" aria-hidden>
      {Array.from({ length: bars }, (_, at) => (
        <i key={at} />
      ))}
    </div>
  )
}
