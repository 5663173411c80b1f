/**
 * The words of the help in one language. A control or page is named by its text key in braces, as in
 * "Press {bar.add}", so that the help says what the screen says; {key:Mod+K} names keys.
 */
export interface HelpText {
  readonly start?: GettingStartedText
  readonly chapters?: Readonly<Record<string, ChapterWords>>
  readonly sections?: Readonly<Record<string, SectionText>>
  readonly background?: Readonly<Record<string, readonly Topic[]>>
}

export interface GettingStartedText {
  readonly title: string
  readonly intro: string
  readonly steps: readonly { readonly title: string; readonly text: string; readonly picture?: string }[]
}

interface ChapterWords {
  readonly title: string
  readonly intro?: string
  /** What the picture of the chapter shows. */
  readonly picture?: string
  readonly worked?: { readonly title: string; readonly steps: readonly string[] }
}

export type SectionText = readonly [
  title: string,
  what: string,
  where: string,
  steps: readonly string[],
  example: string,
  keys?: string,
]

interface Topic {
  readonly title: string
  readonly text: string
}

/** One chapter as it is written: everything about it in one file for each language. */
export interface ChapterText extends ChapterWords {
  readonly sections: Readonly<Record<string, SectionText>>
  readonly background?: readonly Topic[]
}

export function joinedChapters(written: Readonly<Record<string, ChapterText>>): HelpText {
  const entries = Object.entries(written)
  return {
    chapters: written,
    sections: Object.assign({}, ...entries.map(([, chapter]) => chapter.sections)),
    background: Object.fromEntries(
      entries.flatMap(([id, { background }]) => (background ? [[id, background]] : [])),
    ),
  }
}
