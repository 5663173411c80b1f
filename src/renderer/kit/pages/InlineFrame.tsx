import './pageHosts.css'
import type { PageDialogProps } from './PageDialog.tsx'

/** Holds a page that stands in the workspace itself. It takes the settings of `PageDialog`, so that either can hold it. */
export function InlineFrame({
  className = '',
  style,
  children,
  'aria-label': label,
  'aria-labelledby': labelledBy,
}: PageDialogProps) {
  return (
    <section
      role="region"
      aria-label={label}
      aria-labelledby={labelledBy}
      className={`kit-inline kit-page ${className}`}
      style={style}
    >
      {children}
    </section>
  )
}
