import './zone.css'
import { type ComponentProps, type ReactNode, useId } from 'react'

import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

interface Attributes {
  [data: `data-${string}`]: unknown
}

export interface ZoneProps extends Omit<ComponentProps<'section'>, 'aria-labelledby'>, Attributes {
  name: string
  /** In place of the name as it is drawn. */
  nameAs?: ReactNode
  /** A boundary has an edge of its own. */
  kind?: 'zone' | 'boundary'
  aside?: ReactNode
  dimmed?: boolean | undefined
  fold?: { folded: boolean; onToggle: () => void } | undefined
  headProps?: (ComponentProps<'header'> & Attributes) | undefined
}

/** An area of a board, with its name over what it holds. */
export function Zone({
  name,
  nameAs = name,
  kind = 'zone',
  aside,
  dimmed,
  fold,
  headProps,
  className,
  children,
  ...given
}: ZoneProps) {
  const nameId = useId()
  return (
    <section
      {...given}
      className={className ? `kit-zone ${className}` : 'kit-zone'}
      aria-labelledby={nameId}
      data-kind={kind}
      data-dimmed={dimmed || undefined}
      data-folded={fold?.folded || undefined}
    >
      <header {...headProps} className="kit-zone__head">
        {fold && <FoldButton name={name} {...fold} />}
        <span id={nameId} className="kit-zone__name">
          {nameAs}
        </span>
        {aside && <span className="kit-zone__aside">{aside}</span>}
      </header>
      {!fold?.folded && children}
    </section>
  )
}

function FoldButton({ name, folded, onToggle }: { name: string; folded: boolean; onToggle: () => void }) {
  const { t } = useStrings()
  return (
    <button
      type="button"
      className="kit-zone__fold"
      aria-expanded={!folded}
      aria-label={folded ? t('kit.zone.unfold', { name }) : t('kit.zone.fold', { name })}
      onClick={onToggle}
    >
      <CaretIcon size={10} />
    </button>
  )
}
