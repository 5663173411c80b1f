/*
 * Builds the blocks that a "/" can put into a text, each with a run that is given the typed
 * command as its selection. Most of them write their snippet over that selection; pictures and
 * attachments take the command out and then open what they need. What is offered depends on the
 * text: the template while it is blank, and the sections of the template that it lacks.
 */
import { useCallback } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { missingSections } from '#renderer/model/documents/templateSections.ts'
import { businessCaseTemplate } from '#renderer/model/plans/businessCaseTemplate.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { OpenText, Template } from '../editor/openText.ts'
import { insertBlock, insertInline } from '../writing/blocks.ts'
import type { TextState } from '../writing/textState.ts'
import { BLOCK_SNIPPETS } from './blockSnippets.ts'

/** Something that "/" puts into a text. */
export interface SlashBlock {
  /** It is found by these words too. */
  readonly key: string
  readonly label: string
  /** Is given the typed command as the selection. */
  readonly run: (command: TextState) => void
}

/** Answers the blocks that a text can take in as it stands now. */
export function useSlashBlocks({
  apply,
  template,
  pictures,
  showPictures,
  attachments,
  chooseFiles,
}: OpenText): (text: string) => SlashBlock[] {
  const { t } = useStrings()
  return useCallback(
    (text) => {
      const block = (key: string, label: string, snippet: string): SlashBlock => ({
        key,
        label,
        run: (command) => apply(insertBlock(command, snippet)),
      })
      const instead = (key: string, label: string, act: () => void): SlashBlock => ({
        key,
        label,
        // Putting an empty text over the command removes it before the act begins, so no "/" word
        // stays behind if nothing is chosen after all.
        run(command) {
          apply(insertInline(command, ''))
          act()
        },
      })
      // The command being typed is part of the text by now, so a text with nothing else counts as
      // blank: "/temp" does, "and /temp" does not.
      const isBlank = /^\s*(?:\/\S*\s*)?$/.test(text)
      return [
        ...(template && isBlank ? [block('template', template.label, template.text.trimEnd())] : []),
        ...sectionsFor(template, text, t).map(({ label, body, title }) =>
          block(`section ${title}`, label, body),
        ),
        ...BLOCK_SNIPPETS.map(({ key, word, snippet, isInline }): SlashBlock => {
          // Markers such as "- [ ] " go in where the command stood, so "/task" and then "x" leave
          // "- [ ] x". Tables and fences become paragraphs of their own.
          const insert = isInline ? insertInline : insertBlock
          return { key, label: t(word), run: (command) => apply(insert(command, snippet)) }
        }),
        block('business-case', t('doc.insertBusinessCase'), businessCaseTemplate()),
        ...(pictures ? [instead('picture', t('doc.insertPictureMenu'), () => showPictures(true))] : []),
        ...(attachments ? [instead('attachment', t('md.attachMenu'), chooseFiles)] : []),
      ]
    },
    [t, apply, template, pictures, showPictures, attachments, chooseFiles],
  )
}

/** The sections of its template that a text lacks, as menus offer them. */
export function sectionsFor(template: Template | undefined, text: string, t: Translate) {
  if (!template) return []
  return missingSections(template.text, text).map((section) => ({
    ...section,
    label: t('md.section', { name: section.title }),
  }))
}
