/*
 * Draws what stands inside the filter panels: sets of ticks for the option fields, and single
 * ticks and radios that other panels use too. No choice is kept here. The chosen values come in as
 * props, a press goes up through a callback, and the next draw shows the result. Only the text
 * that narrows the options of a field is held here, for each field apart.
 */
import '../fields/tick.css'
import { Fragment, type ReactNode, useState } from 'react'

import { useStrings } from '../language/useStrings.ts'
import { type FilterField, type Filters, narrowed, onOff, withField } from './filterChoices.ts'
import { FindField } from './FindField.tsx'

interface FilterFieldsProps {
  fields: readonly FilterField[]
  filters: Filters
  onFilters: (filters: Filters) => void
}

export function FilterFields({ fields, filters, onFilters }: FilterFieldsProps) {
  // Each report holds the filters of all fields with this one replaced, so the parent can store it
  // as it comes.
  return fields.map((field) => (
    <OptionField
      key={field.id}
      field={field}
      chosen={filters[field.id] ?? []}
      onChange={(values) => onFilters(withField(filters, field.id, values))}
    />
  ))
}

interface OptionFieldProps {
  field: FilterField
  chosen: readonly string[]
  onChange: (values: readonly string[]) => void
}

function OptionField({ field, chosen, onChange }: OptionFieldProps) {
  const { t } = useStrings()
  // Narrowing is only a matter of sight. A ticked option that is narrowed away stays chosen,
  // because a change starts from chosen and not from the options that show.
  const [text, narrow] = useState('')
  return (
    <FilterSet legend={field.label} guide={field.guide}>
      {field.narrow && (
        <FindField
          fill
          label={t('kit.filter.narrow', { field: field.label })}
          value={text}
          onChange={narrow}
        />
      )}
      {narrowed(field.options, text).map(({ value, label, count, heading }) => (
        <Fragment key={value}>
          {heading !== undefined && <h4>{heading}</h4>}
          <FilterTick
            label={label}
            count={count}
            checked={chosen.includes(value)}
            onChange={(on) => onChange(onOff(chosen, value, on))}
          />
        </Fragment>
      ))}
    </FilterSet>
  )
}

interface FilterSetProps {
  legend: string
  guide?: string | undefined
  children: ReactNode
}

/**
 * The legend names the fieldset, so it is found as a group by that name.
 */
export function FilterSet({ legend, guide, children }: FilterSetProps) {
  return (
    <fieldset className="kit-filter__set" data-guide={guide}>
      <legend>{legend}</legend>
      {children}
    </fieldset>
  )
}

interface FilterTickProps {
  label: string
  /**
   * A count of 0 is drawn too; only undefined leaves it out.
   */
  count?: number | undefined
  checked: boolean
  onChange: (on: boolean) => void
}

/**
 * The box is controlled: after a press it falls back to its old state unless the parent passes the
 * new one in checked.
 */
export function FilterTick({ label, count, checked, onChange }: FilterTickProps) {
  return (
    <label className="kit-filter__option">
      <input
        type="checkbox"
        className="kit-tick"
        checked={checked}
        onChange={(change) => onChange(change.target.checked)}
      />
      <span>{label}</span>
      {count !== undefined && <small>{count}</small>}
    </label>
  )
}

interface FilterRadiosProps<Value extends string> {
  /** The radios with the same name are one choice. */
  name: string
  legend: string
  value: Value
  options: readonly { readonly value: Value; readonly label: string }[]
  onChange: (value: Value) => void
}

/**
 * A press hands on the value of the option itself and not the text of the input, which keeps the
 * type Value. A value that no option has leaves every radio unchecked.
 */
export function FilterRadios<Value extends string>({
  name,
  legend,
  value,
  options,
  onChange,
}: FilterRadiosProps<Value>) {
  return (
    <FilterSet legend={legend}>
      {options.map((option) => (
        <label key={option.value} className="kit-filter__option">
          <input
            type="radio"
            className="kit-radio"
            name={name}
            checked={option.value === value}
            onChange={() => onChange(option.value)}
          />
          <span>{option.label}</span>
        </label>
      ))}
    </FilterSet>
  )
}
