import type { WordRows } from '#shared/words/wordRows.ts'

export const feedbackWords: WordRows = {
  'hosted.feedback.button': {
    en: 'Feedback',
    nl: 'Feedback',
    de: 'Feedback',
  },
  'hosted.feedback.buttonUnread.one': {
    en: 'Feedback, 1 new answer',
    nl: 'Feedback, 1 nieuw antwoord',
    de: 'Feedback, 1 neue Antwort',
  },
  'hosted.feedback.buttonUnread.other': {
    en: 'Feedback, {count} new answers',
    nl: 'Feedback, {count} nieuwe antwoorden',
    de: 'Feedback, {count} neue Antworten',
  },
  'hosted.feedback.report': {
    en: 'Report this problem',
    nl: 'Dit probleem melden',
    de: 'Dieses Problem melden',
  },
  'hosted.feedback.tip': {
    en: 'Ask a question, share an idea or report a problem',
    nl: 'Stel een vraag, deel een idee of meld een probleem',
    de: 'Eine Frage stellen, eine Idee teilen oder ein Problem melden',
  },
}
