/*
 * Describes the toolbar's tools as data: the key of their words, a mark to draw and an edit that
 * turns one text state into the next. The edits return the new state and leave writing it to the
 * caller. The order here is the order on screen, and the first tool of the first group is the
 * toolbar's tab stop.
 */
import type { ReactNode } from 'react'

import { LinkIcon } from '#renderer/kit/icons/ActIcons.tsx'
import {
  BulletIcon,
  CodeIcon,
  NumberIcon,
  QuoteIcon,
  TableIcon,
  TaskIcon,
} from '#renderer/kit/icons/MarkdownIcons.tsx'
import type { Chord } from '#renderer/kit/keys/chords.ts'

import { TABLE_SNIPPET } from '../completion/blockSnippets.ts'
import { insertBlock } from '../writing/blocks.ts'
import { toggleInline } from '../writing/inlineMarks.ts'
import { cycleHeading, toggleLineMark } from '../writing/lineMarks.ts'
import { insertLink } from '../writing/links.ts'
import type { TextState } from '../writing/textState.ts'

export interface Tool {
  /** The key of its words. */
  readonly word: string
  /**
   * The toolbar adds it in brackets to the button's tip; a tool without one passes no tip.
   */
  readonly chord?: Chord
  readonly mark: ReactNode
  /**
   * The second argument is the translated wording for a link. Wrappers that take only the state
   * drop it.
   */
  readonly edit: (state: TextState, linkWords: string) => TextState
}

/**
 * Puts the main modifier first: chord('Shift', '8') gives the keys Mod, Shift and 8.
 */
const chord = (...keys: readonly string[]): Chord => ({ keys: ['Mod', ...keys] })

/** The tools of the toolbar, in groups. */
export const TOOLS: readonly (readonly Tool[])[] = [
  [
    { word: 'md.heading', mark: 'H', edit: cycleHeading },
    { word: 'md.bold', chord: chord('B'), mark: 'B', edit: (state) => toggleInline(state, '**') },
    { word: 'md.italic', chord: chord('I'), mark: <i>I</i>, edit: (state) => toggleInline(state, '_') },
    { word: 'md.code', chord: chord('E'), mark: <CodeIcon />, edit: (state) => toggleInline(state, '`') },
    { word: 'md.link', chord: chord('K'), mark: <LinkIcon />, edit: insertLink },
  ],
  [
    {
      word: 'md.bullet',
      chord: chord('Shift', '8'),
      mark: <BulletIcon />,
      edit: (state) => toggleLineMark(state, 'bullet'),
    },
    {
      word: 'md.number',
      chord: chord('Shift', '7'),
      mark: <NumberIcon />,
      edit: (state) => toggleLineMark(state, 'number'),
    },
    {
      word: 'md.task',
      chord: chord('Shift', '9'),
      mark: <TaskIcon />,
      edit: (state) => toggleLineMark(state, 'task'),
    },
    { word: 'md.quote', mark: <QuoteIcon />, edit: (state) => toggleLineMark(state, 'quote') },
    { word: 'md.table', mark: <TableIcon />, edit: (state) => insertBlock(state, TABLE_SNIPPET) },
  ],
]
