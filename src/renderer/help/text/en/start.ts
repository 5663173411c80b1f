import type { ChapterText } from '../helpText.ts'

export const start: ChapterText = {
  title: 'The first start',
  intro:
    'When nothing is open yet, the app shows three ways in: begin your own organisation, look around in an example, or carry on with work that is there already.',
  picture: 'The three ways in',
  sections: {
    'start.own': [
      'Start with your own organisation',
      'A name is all it takes. You can change it later, and everything else can wait.',
      'On the first screen, under {first.startOwn}.',
      [
        'Type the name of your organisation.',
        'Press {first.start}. Its home opens.',
        'Press {org.newBoard} to draw the first view, or {picker.newScope} to lay out its parts.',
      ],
      'You type “Vennmark Water”, press {first.start}, and draw the five applications that everybody asks about.',
    ],
    'start.example': [
      'Look around in the example',
      'The example is a whole water company, with boards, decisions, plans and troubles. Change in it whatever you like: nothing of it is kept, and your own work stays apart.',
      'On the first screen, or later in the {frame.help} menu under {menu.visitExample}.',
      [
        'Press {first.openExample}.',
        'Open a scope in the tree at the left, then one of its views.',
        'Press {example.leave} in the band at the top when you have seen enough.',
      ],
      'Open Customers, then Metering, then the board “Metering today”. Press the card “Meter register” and read what is known of it.',
    ],
    'start.carryOn': [
      'Carry on with earlier work',
      'Open a file that you or somebody else saved, or go to the place where your team keeps its work.',
      'On the first screen, under {first.carryOn}.',
      [
        'Press {menu.open} for a file that was saved from this app.',
        'Or choose the place where the work is kept, such as a folder or a server.',
      ],
      'A colleague sends you a working file. You open it, and see the same boards as she does.',
    ],
    'start.keepExample': [
      'Keep the example',
      'You may keep a copy of the example to practise in, also beside your own work.',
      'In the band at the top, while you look around in the example.',
      [
        'Press {example.keep}, or {example.keepCopy} if your organisation holds work already.',
        'Beside work of your own, the copy gets a scope of its own.',
      ],
      'A trainer keeps the example, and lets a class work in it.',
    ],
  },
}
