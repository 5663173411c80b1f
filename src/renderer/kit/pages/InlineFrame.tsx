import './pageHosts.css'
import type { PageDialogProps } from './PageDialog.tsx'

/** Holds a page that stands in the workspace itself. */
export function InlineFrame({ className = '', ...given }: Omit<PageDialogProps, 'onClose'>) {
  return <section {...given} role="region" className={`kit-inline kit-page ${className}`} />
}
