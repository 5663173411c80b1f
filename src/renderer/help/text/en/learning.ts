import type { ChapterText } from '../helpText.ts'

export const learning: ChapterText = {
  title: 'Learn it by doing',
  intro:
    'A learning path leads you through the app with a card that stands beside the real controls. You need no course, and can stop at any time.',
  sections: {
    'learn.page': [
      'Choose what to learn',
      'Each path says what you will be able to do afterwards, how many steps it has and how long it takes. Nobody else sees how far you are.',
      '{hosted.account.learn}, in the menu under your name.',
      [
        'Choose a path under {hosted.learn.page.tab.learn}.',
        'Read what it holds, and press {hosted.progress.path.start}.',
      ],
      'You have to keep the roadmap from now on. There is a path for that.',
    ],
    'learn.offer': [
      'The offer on your first day',
      'When you are new, a card offers the first path. Press {hosted.learn.offer.later}, and you find it among the learning paths.',
      'A card at the edge of the window.',
      [],
      'Today you only want to look something up. You put the card away.',
    ],
    'learn.start': [
      'Go on with a path',
      'A path remembers where you were. You can also leave it, or begin it again: what you made stays.',
      '{hosted.account.learn}, in the menu under your name: {hosted.progress.path.resume}.',
      [],
      'You do three steps before lunch, and the other three after it.',
    ],
    'learn.guide': [
      'Follow the card',
      'The card says what to do now, and a ring marks the control. When you have done it, {kit.guide.next} leads on.',
      'Beside the control that it is about. Drag the card if it is in your way.',
      [
        'Do what the bold sentence says.',
        'Press {hosted.learn.takeMeThere} if you are somewhere else.',
        'Press {kit.guide.skip} for a step that you know already, or {kit.guide.pause} to go on later.',
      ],
      '“Press any scope in the tree.” You do, and the card goes along to its home.',
    ],
    'learn.practice': [
      'Practise without harm',
      'Paths in which you make something take place in a scope of your own. Only you see it.',
      'In the scope tree, marked with {hosted.practice.onlyYou}.',
      [],
      'You draw, delete and undo, and no colleague notices.',
    ],
    'learn.recap': [
      'Look back at the end',
      'The last card sums up what you can do now, and names the next path.',
      'At the end of a path.',
      [],
      'You can now find anything, and see what has changed.',
    ],
    'learn.milestones': [
      'Badges and points',
      'A badge marks something that you did for the first time, or did well. Points come from paths that you finish, findings that you put right, and observations that you see through to a result.',
      '{hosted.account.learn}, on the tab {hosted.learn.page.tab.progress}.',
      ['Press a badge to read how it is earned.'],
      'You settled the last finding of a scope, and earned {hosted.progress.badge.clearScope}.',
    ],
    'learn.challenges': [
      'Take on a challenge',
      'A challenge is something in your own organisation that needs doing, and is small enough to finish.',
      '{hosted.learn.page.challenges}, on the page {hosted.account.learn}.',
      ['Read what it is about, and until when.', 'Press {hosted.learn.page.accept}.'],
      'Five applications have no owner. You find one for each of them.',
    ],
    'learn.hideScoring': [
      'Learn without points and badges',
      'Not everybody likes to be counted. The learning paths stay, and so does all that you have earned.',
      '{hosted.learn.page.hide}, in the menu under your name.',
      [],
      'You only want to know how it works.',
    ],
  },
}
