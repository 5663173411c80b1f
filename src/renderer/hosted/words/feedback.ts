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
  'hosted.feedback.fullPage': {
    en: 'Open as a page',
    nl: 'Als pagina openen',
    de: 'Als Seite öffnen',
  },
  'hosted.feedback.heading': {
    en: 'Questions, ideas and problems',
    nl: 'Vragen, ideeën en problemen',
    de: 'Fragen, Ideen und Probleme',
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
  'hosted.note.dismiss': {
    en: 'Understood',
    nl: 'Begrepen',
    de: 'Verstanden',
  },
  'hosted.note.sharing': {
    en: 'People here can share their feedback with the makers of this app',
    nl: 'Mensen hier kunnen hun feedback delen met de makers van deze app',
    de: 'Alle hier können ihr Feedback an die Macher dieser App weitergeben',
  },
  'hosted.note.sharingDetail': {
    en: 'Each person chooses it for each message. You can switch it off for everybody.',
    nl: 'Iedereen kiest dat per bericht. Je kunt het voor iedereen uitzetten.',
    de: 'Jede Person entscheidet das je Nachricht. Sie können es für alle ausschalten.',
  },
  'hosted.note.sharingOpen': {
    en: 'See feedback',
    nl: 'Feedback bekijken',
    de: 'Feedback ansehen',
  },
}
