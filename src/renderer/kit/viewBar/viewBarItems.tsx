/*
 * Small parts from which a bar of view controls is put together. None of them keeps what is
 * chosen: the state comes in by props and a change goes out by a callback, so a control shows
 * something new only once its parent draws it with the new value. Looks are left to class names
 * and data attributes.
 */
import '../fields/tick.css'
import { type ComponentProps, type ReactNode, useId } from 'react'

import { Button, type ButtonProps } from '../buttons/Button.tsx'
import { Tooltip } from '../buttons/Tooltip.tsx'

interface LabelledProps {
  readonly label: string
  readonly children: ReactNode
}

/** Words before controls that carry the same words for whoever does not see them. */
export function ViewBarLabelled({ label, children }: LabelledProps) {
  return (
    <span className="kit-viewbar__labelled">
      <span aria-hidden>{label}</span>
      {children}
    </span>
  )
}

/**
 * `type` is left out because the button sets it to "button" itself; a submit button would send a
 * form around it.
 */
interface ActProps extends Omit<ComponentProps<'button'>, 'type'> {
  readonly label: string
  /** What it does, or how it stands. */
  readonly says?: string | undefined
}

/**
 * `title` goes to the tooltip and not to the button. The rest is spread last, so a `className`
 * among it replaces the class set here. The explicit space keeps label and state apart when read
 * as text: "Sort" with "by name" gives "Sort by name", not "Sortby name".
 */
export function ViewBarAct({ label, says, title, ...given }: ActProps) {
  return (
    <Tooltip title={title}>
      <button type="button" className="kit-viewbar__act" {...given}>
        {label}
        {says && (
          <>
            {' '}
            <small className="kit-viewbar__says">{says}</small>
          </>
        )}
      </button>
    </Tooltip>
  )
}

interface CheckProps {
  readonly label: string
  readonly checked: boolean
  readonly onChange: (checked: boolean) => void
}

/**
 * Hands on the state that the press asks for. The box falls back to `checked` if the parent does
 * not take it over.
 */
export function ViewBarCheck({ label, checked, onChange }: CheckProps) {
  return (
    <label className="kit-viewbar__check">
      <input
        type="checkbox"
        className="kit-tick"
        checked={checked}
        onChange={({ target }) => onChange(target.checked)}
      />
      {label}
    </label>
  )
}

export function ViewBarHeading({ children }: { readonly children: ReactNode }) {
  return <div className="kit-viewbar__heading">{children}</div>
}

interface ChoiceProps<Value extends string> {
  readonly label: string
  readonly value: Value
  readonly options: readonly { readonly value: Value; readonly label: string }[]
  readonly onChange: (value: Value) => void
}

/** One of a few, side by side. */
export function ViewBarChoice<Value extends string>({ label, value, options, onChange }: ChoiceProps<Value>) {
  // Radios of one name shut each other out across the page, so each choice needs a name of its
  // own, or two of them would clear one another.
  const name = useId()
  return (
    <div className="kit-viewbar__choice" role="radiogroup" aria-label={label}>
      {options.map((option) => (
        <label key={option.value}>
          <input
            type="radio"
            name={name}
            checked={option.value === value}
            onChange={() => onChange(option.value)}
          />
          <span>{option.label}</span>
        </label>
      ))}
    </div>
  )
}

interface PressProps extends Pick<
  ButtonProps,
  'aria-pressed' | 'children' | 'data-guide' | 'title' | 'working'
> {
  readonly onClick: () => void
  /**
   * Marks only the wrapper, for styles. It does not set `aria-pressed`, which a caller passes
   * separately.
   */
  readonly on?: boolean
}

/**
 * `data-on` is either empty or absent. A plain `false` would be written out as "false" and still
 * match a `[data-on]` selector.
 */
export function ViewBarButton({ on = false, ...given }: PressProps) {
  return (
    <span className="kit-viewbar__item" data-on={on ? '' : undefined}>
      <Button variant="quiet" {...given} />
    </span>
  )
}
