/*
 * Lays out settings either as a single page or, when sections are given, as a body beside a
 * navigation. The caller keeps track of the chosen section and passes the matching content as
 * children; a press at the side only reports the value.
 */
import './settings.css'
import type { ReactNode } from 'react'

export interface SettingsPageProps<Section extends string> {
  title: string
  /** Says for whom the settings hold. */
  owner: string
  /** Shown one at a time, each under its name at the side. */
  sections?: readonly { readonly value: Section; readonly label: string }[] | undefined
  /**
   * Marks its button as the current page and does nothing else: the children are drawn whatever
   * its value.
   */
  section?: Section | undefined
  onSection?: ((section: Section) => void) | undefined
  children: ReactNode
  guide: string
}

/** Settings that hold as soon as they are chosen. */
export function SettingsPage<Section extends string>(page: SettingsPageProps<Section>) {
  const { title, owner, sections, section, onSection, children, guide } = page
  // Only a missing list gives the single page. An empty one still draws the navigation, with a
  // title and owner but no buttons.
  if (!sections) {
    return (
      <div className="kit-settings__page" data-guide={guide}>
        <header>
          <h1>{title}</h1>
          <p>{owner}</p>
        </header>
        {children}
      </div>
    )
  }
  return (
    <div className="kit-settings" data-guide={guide}>
      <nav className="kit-settings__nav" aria-label={title}>
        <h1>{title}</h1>
        {sections.map(({ value, label }) => (
          <button
            key={value}
            type="button"
            aria-current={value === section ? 'page' : undefined}
            onClick={() => onSection?.(value)}
          >
            {label}
          </button>
        ))}
        <p>{owner}</p>
      </nav>
      <div className="kit-settings__body">{children}</div>
    </div>
  )
}

export interface SettingsSectionProps {
  title: string
  note?: string | undefined
  children?: ReactNode
}

export function SettingsSection({ title, note, children }: SettingsSectionProps) {
  // An empty note is left out just like a missing one, so no blank paragraph takes up room under
  // the title.
  return (
    <section className="kit-settings__section">
      <header>
        <h2>{title}</h2>
        {note && <p>{note}</p>}
      </header>
      {children}
    </section>
  )
}
