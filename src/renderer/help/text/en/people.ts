import type { ChapterText } from '../helpText.ts'

export const people: ChapterText = {
  title: 'People, and their names',
  intro:
    'The register of people lists everybody who owns, decides or holds a role. Records refer to it, so a new name is changed in one place, and a name can be forgotten everywhere.',
  picture: 'People with their roles; the last one has none',
  sections: {
    'people.add': [
      'Add a person',
      'Name and e-mail are enough. If somebody of almost the same name is there, the app asks whether it is the same person.',
      '{people.add}, on the page {frame.people}.',
      [],
      'A new fitter starts on Monday. You add her, and give her a role on the organisation chart.',
    ],
    'people.me': [
      'Say which person you are',
      'Then your comments bear your name, lists can show what is yours, and the organisation chart finds you.',
      '{people.thisIsMe}, in the menu of your own entry on the page {frame.people}.',
      [],
      'You press {people.thisIsMe} once, and never have to pick yourself again.',
    ],
    'people.leave': [
      'When somebody leaves',
      'Give the last day. All roles end on it, and after a while the name is forgotten.',
      '{people.markLeftAsk}, in the menu of an entry.',
      [
        'Give the last day.',
        'Read what it does: which roles end, and which units are then without one.',
        'Press {people.markLeft}.',
      ],
      'The product owner leaves in June. The chart shows the vacancy from July on.',
    ],
    'people.review': [
      'Is somebody listed twice?',
      'The app finds entries that look like the same person. You decide.',
      '{people.tabReview}, on the page {frame.people}. The tab shows when there is something to decide.',
      ['Press {people.mergeConfirm} and choose which entry stays, or press {people.notSame}.'],
      '“J. Kettler” and “Jonas Kettler” have the same e-mail address. You merge them.',
    ],
    'people.privacy': [
      'Decide how long names are kept',
      'Some time after the last day a name is forgotten: records then show a code in its place. Later the rest of the entry goes too. You also choose whether agents see names or codes.',
      '{people.tabPrivacy}, on the page {frame.people}.',
      [],
      'A name stays for a year after the last day, since people still ask for it.',
    ],
    'people.held': [
      'See what is held about a person',
      'All that the work of this organisation says of somebody, in every scope. Hand it over when they ask for it, as they may under the GDPR.',
      '{people.holdAsk}, in the menu of an entry.',
      [],
      'A former colleague asks what you still know of her. You copy the answer into a letter.',
    ],
    'people.list': [
      'Add many people at once',
      'Paste a list, from Excel for example, or choose a CSV file, with one person a line. Nothing is added before you have seen what happens.',
      '{people.importCsv}, on the page {frame.people}.',
      [],
      'You import the list of the personnel office. Thirty are new, and two are there already.',
    ],
  },
}
