import './select.css'
import { type KeyboardEvent, Fragment, useEffect, useRef, useState } from 'react'

import { LOCALE } from '#shared/words/languages.ts'

import { CheckIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { type Option, movedBy, typedTo } from './optionKeys.ts'

export interface OptionsProps {
  id: string
  /** The select's own name: a browser that is pointed to the select itself reads its value in place of that. */
  label: string | undefined
  options: readonly Option[]
  /** Where the held option stands; -1 for none. */
  held: number
  onChoose: (index: number) => void
  onLeave: () => void
}

/** Letters that follow each other sooner are the beginning of one word. */
const TYPED_TOGETHER_MS = 1000

/** The open list of a select. It keeps the focus itself and tells which of its options is active. */
export function Options({ id, label: name, options, held, onChoose, onLeave }: OptionsProps) {
  const { language } = useStrings()
  const [active, setActive] = useState(Math.max(held, 0))
  const list = useRef<HTMLUListElement>(null)
  const typed = useRef({ text: '', at: -TYPED_TOGETHER_MS })
  useEffect(() => list.current?.focus({ preventScroll: true }), [])
  useEffect(() => {
    list.current?.querySelector('[data-active]')?.scrollIntoView({ block: 'nearest' })
  }, [active])

  const onKeyDown = (key: KeyboardEvent) => {
    const plain = !key.metaKey && !key.ctrlKey && !key.altKey
    const goesOn = key.timeStamp - typed.current.at < TYPED_TOGETHER_MS
    const moved = movedBy(key.key, active, options.length)
    if (key.key === 'Tab') onLeave()
    else if (key.key === 'Enter' || (key.key === ' ' && !goesOn)) onChoose(active)
    else if (moved !== undefined) setActive(moved)
    else if (plain && key.key.length === 1) {
      const text = goesOn ? typed.current.text + key.key : key.key
      typed.current = { text, at: key.timeStamp }
      setActive(typedTo(text, active, options, LOCALE[language]) ?? active)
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
      aria-label={name}
      aria-activedescendant={options[active] && `${id}-${active}`}
      onKeyDown={onKeyDown}
      onFocus={(focus) => focus.stopPropagation()}
      onBlur={(blur) => blur.stopPropagation()}
    >
      {options.map(({ value, label, group, disabled }, index) => (
        <Fragment key={value}>
          {group && group !== options[index - 1]?.group && <li role="presentation">{group}</li>}
          <li
            id={`${id}-${index}`}
            role="option"
            aria-selected={index === held}
            aria-disabled={disabled || undefined}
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
