import { headingsAt } from './headings.ts'
import { stripInline } from './inlineText.ts'

export interface TemplateSection {
  readonly title: string
  /** Its text, the heading included. */
  readonly body: string
}

export function templateSections(template: string): TemplateSection[] {
  return template
    .split(/^(?=## )/m)
    .filter((part) => part.startsWith('## '))
    .map((part) => ({ title: part.slice(3).split('\n', 1).join('').trim(), body: part.trimEnd() }))
}

/** The sections of a template that a text has under no heading, whatever its level. */
export function missingSections(template: string, text: string): TemplateSection[] {
  const present = new Set(headingsAt(text).map((heading) => heading.text.toLowerCase()))
  return templateSections(template).filter(({ title }) => !present.has(stripInline(title).toLowerCase()))
}
