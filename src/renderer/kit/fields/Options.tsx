import './select.css'
import { type KeyboardEvent, Fragment, useEffect, useRef, useState } from 'react'

import { LOCALE } from '#shared/words/languages.ts'

import { CheckIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { type Option, movedBy, typedTo } from './optionKeys.ts'

export interface OptionsProps {
  id: string
  /** The id of the select, whose name the list shares. */
  labelledBy: string
  options: readonly Option[]
  /** Where the held option stands; -1 for none. */
  held: number
  onChoose: (index: number) => void
  onLeave: () => void
}

/** The open list of a select. It keeps the focus itself and tells which of its options is active. */
export function Options({ id, labelledBy, options, held, onChoose, onLeave }: OptionsProps) {
  const { language } = useStrings()
  const [active, setActive] = useState(Math.max(held, 0))
  const list = useRef<HTMLUListElement>(null)
  useEffect(() => list.current?.focus({ preventScroll: true }), [])
  useEffect(() => {
    list.current?.querySelector('[data-active]')?.scrollIntoView({ block: 'nearest' })
  }, [active])

  const onKeyDown = (key: KeyboardEvent) => {
    const plain = !key.metaKey && !key.ctrlKey && !key.altKey
    const moved = movedBy(key.key, active, options.length)
    if (key.key === 'Tab') onLeave()
    else if (key.key === 'Enter' || key.key === ' ') onChoose(active)
    else if (moved !== undefined) setActive(moved)
    else if (plain && key.key.length === 1) {
      return setActive(typedTo(key.key, active, options, LOCALE[language]) ?? active)
    } else return
    key.preventDefault()
  }
  return (
    <ul
      ref={list}
      id={id}
      role="listbox"
      className="kit-options"
      tabIndex={-1}
      aria-labelledby={labelledBy}
      aria-activedescendant={options[active] && `${id}-${active}`}
      onKeyDown={onKeyDown}
      onFocus={(focus) => focus.stopPropagation()}
      onBlur={(blur) => blur.stopPropagation()}
    >
      {options.map(({ value, label, group }, index) => (
        <Fragment key={value}>
          {group && group !== options[index - 1]?.group && <li role="presentation">{group}</li>}
          <li
            id={`${id}-${index}`}
            role="option"
            aria-selected={index === held}
            data-active={index === active || undefined}
            onPointerMove={() => setActive(index)}
            onClick={() => onChoose(index)}
          >
            <span className="kit-options__tick">{index === held && <CheckIcon size={14} />}</span>
            {label}
          </li>
        </Fragment>
      ))}
    </ul>
  )
}
