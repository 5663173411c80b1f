import './settings.css'
import type { ReactNode } from 'react'

export interface PreferenceRowProps {
  label: string
  hint?: string | undefined
  /** The control, which bears the label as its own name. */
  children: ReactNode
}

export function PreferenceRow({ label, hint, children }: PreferenceRowProps) {
  return (
    <div className="kit-setting">
      <div>
        {label}
        {hint && <small>{hint}</small>}
      </div>
      {children}
    </div>
  )
}
