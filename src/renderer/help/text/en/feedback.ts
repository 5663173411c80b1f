import type { ChapterText } from '../helpText.ts'

export const feedback: ChapterText = {
  title: 'Say what you need',
  intro:
    'Ask a question, share an idea or report a problem. You always see who can read it, and exactly what would leave your organisation.',
  sections: {
    'feedback.open': [
      'Open the feedback',
      'Here you write, read what others have written, and see answers.',
      '{hosted.feedback.button}, in the first bar.',
      [],
      'A number on the button says how many answers you have not read.',
    ],
    'feedback.write': [
      'Write something',
      'Say in a few words what it is about. A text that you have begun is kept until you come back.',
      '{hosted.feedback.tab.write}, in the feedback.',
      ['Choose question, idea or problem.', 'Write it down.', 'Read below it who will see it, and send it.'],
      '“Could a list be printed?” Three colleagues press {hosted.feedback.ours.meToo}.',
    ],
    'feedback.report': [
      'Report a problem where it happens',
      'The report takes along what the app knows about the fault. You see these details, and can leave them out.',
      '{hosted.feedback.report}, in the message about the problem.',
      [],
      'A picture could not be saved. One press, and the administrator knows why.',
    ],
    'feedback.ours': [
      'Read what your colleagues ask for',
      'Agree with what you need too: that counts more than writing it again. Administrators answer with {hosted.feedback.ours.administration}.',
      '{hosted.feedback.tab.ours}, in the feedback.',
      [],
      'Somebody has described your trouble already, and has an answer.',
    ],
    'feedback.share': [
      'Send it to the makers of the app',
      'Some things only they can change. Before anything leaves your organisation, you see exactly what.',
      '{hosted.feedback.who.share}, while you write, or {hosted.feedback.share.action}, on something that you wrote.',
      ['Read what they get to see.', 'Press {hosted.feedback.share.yes}. You can take it back later.'],
      'Title, text and the version of the app go along; your name only if it is shown there.',
    ],
    'feedback.brackwyn': [
      'See what others ask of the makers',
      'Requests from all over, with what is planned and what is done. Your vote reaches the makers without your name.',
      '{hosted.feedback.tab.brackwyn}, in the feedback.',
      [],
      'What you miss is planned for the next version.',
    ],
    'feedback.adminSharing': [
      'Decide whether feedback may leave',
      'Administrators can switch off for everybody that feedback is sent to the makers.',
      '{hosted.administration}, in the menu under your name.',
      [],
      'Your organisation sends nothing outside. Feedback then stays among colleagues.',
    ],
  },
}
