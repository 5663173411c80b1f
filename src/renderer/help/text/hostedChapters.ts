import { registerAgentsStrings } from '#renderer/hosted/words/agents.ts'
import { registerPanelStrings } from '#renderer/hosted/words/feedbackPanel.ts'
import { registerHostedStrings } from '#renderer/hosted/words/hostedWords.ts'
import { registerLearningStrings } from '#renderer/hosted/words/learning.ts'
import type { Language } from '#shared/words/languages.ts'

import type { HelpText } from './helpText.ts'
import { type ChapterOutline, registerHelpChapters, type SectionOutline } from './outline.ts'

const WORDS: Readonly<Record<Language, () => Promise<{ TEXT: HelpText }>>> = {
  nl: () => import('./nl/hostedText.ts'),
  de: () => import('./de/hostedText.ts'),
  en: () => import('./en/hostedText.ts'),
}

const HOSTED_CHAPTERS: readonly ChapterOutline[] = [
  {
    id: 'server',
    sections: [
      hosted('hosted.signIn', ['hosted.signOut', 'hosted.connect']),
      hosted('hosted.signOut', ['hosted.signIn', 'hosted.account']),
      { id: 'hosted.connect', on: 'desktop', seeAlso: ['hosted.signIn'] },
      hosted('hosted.account', ['learn.page', 'hosted.me', 'hosted.admin']),
      hosted('hosted.me', ['agents.connect']),
      changing('hosted.admin', ['feedback.adminSharing']),
      hosted('hosted.statusWord', ['hosted.yourWork', 'hosted.settle', 'frame.status']),
      hosted('hosted.yourWork', ['hosted.statusWord', 'hosted.settle']),
      hosted('hosted.held', ['hosted.statusWord', 'feedback.report']),
      hosted('hosted.signedOutBand', ['hosted.yourWork', 'hosted.signIn']),
      changing('hosted.settle', ['hosted.yourWork', 'hosted.statusWord']),
      hosted('hosted.alsoHere', ['hosted.statusWord']),
      changing('attachment.add', ['attachment.open', 'editor.pictures']),
      hosted('attachment.open', ['attachment.add']),
    ],
  },
  {
    id: 'agents',
    sections: [
      hosted('agents.page', ['agents.connect', 'agents.changes', 'frame.agent']),
      hosted('agents.connect', ['agents.changes', 'agents.revoke']),
      hosted('agents.revoke', ['agents.connect']),
      hosted('agents.changes', ['agents.putBack', 'frame.activity']),
      changing('agents.putBack', ['agents.changes']),
    ],
  },
  {
    id: 'learning',
    sections: [
      hosted('learn.page', ['learn.start', 'learn.hideScoring']),
      hosted('learn.offer', ['learn.start']),
      hosted('learn.start', ['learn.guide', 'learn.practice']),
      hosted('learn.guide', ['learn.start', 'learn.recap']),
      hosted('learn.practice', ['learn.start']),
      hosted('learn.recap', ['learn.guide']),
      hosted('learn.milestones', ['learn.hideScoring']),
      hosted('learn.challenges', ['learn.milestones']),
      hosted('learn.hideScoring', ['learn.page']),
    ],
  },
  {
    id: 'feedback',
    sections: [
      hosted('feedback.open', ['feedback.write', 'feedback.ours']),
      hosted('feedback.write', ['feedback.share', 'feedback.report']),
      hosted('feedback.report', ['feedback.write', 'hosted.held']),
      hosted('feedback.ours', ['feedback.share']),
      hosted('feedback.share', ['feedback.write', 'feedback.brackwyn']),
      hosted('feedback.brackwyn', ['feedback.ours']),
      hosted('feedback.adminSharing', ['feedback.share', 'hosted.admin']),
    ],
  },
]

/** Adds what a shared server offers. It stands in every help, so that people can read of it before they have one. */
export function registerHostedHelp(): void {
  registerHostedStrings()
  registerAgentsStrings()
  registerLearningStrings()
  registerPanelStrings()
  registerHelpChapters({
    chapters: HOSTED_CHAPTERS,
    text: async (language) => (await WORDS[language]()).TEXT,
  })
}

function hosted(id: string, seeAlso: readonly string[]): SectionOutline {
  return { id, on: 'hosted', seeAlso }
}

function changing(id: string, seeAlso: readonly string[]): SectionOutline {
  return { ...hosted(id, seeAlso), writes: true }
}
