import type { ReactNode } from 'react'

export interface RecordSection {
  readonly id: string
  readonly heading: string
  /** The outline heading that it files under. */
  readonly group?: string | undefined
  readonly count?: number | string | undefined
  /** Listed in the outline but not drawn. */
  readonly folded?: boolean | undefined
  readonly headless?: boolean | undefined
  /** At the far end of the heading's line. */
  readonly aside?: ReactNode
  /** Outline entries that stand for the section, such as the headings of a document. */
  readonly within?: readonly OutlineEntry[] | undefined
  readonly children?: ReactNode
}

interface OutlineEntry {
  readonly id: string
  readonly label: string
  /** Belongs under the entry before it. */
  readonly isSub?: boolean
  readonly onPress: () => void
}

export const sectionDom = (id: string): string => `kit-record-${id}`
export const headingDom = (id: string): string => `${sectionDom(id)}-h`

/** The sections by runs of the same group: one that comes back later begins anew. */
export function outlineGroups(sections: readonly RecordSection[]): RecordSection[][] {
  const groups: RecordSection[][] = []
  for (const section of sections) {
    const last = groups.at(-1)
    if (last && last[0]?.group === section.group) last.push(section)
    else groups.push([section])
  }
  return groups
}
