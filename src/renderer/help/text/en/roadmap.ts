import type { ChapterText } from '../helpText.ts'

export const roadmap: ChapterText = {
  title: 'Plan what changes, and when',
  intro:
    'A plan says what it introduces, retires and changes, and on which days. The roadmap puts all plans on one timeline, with the applications that they touch.',
  picture: 'Plans and applications along the months',
  sections: {
    'roadmap.read': [
      'Read the roadmap',
      'Every bar is a plan, an application or an interface, from its first to its last day. A small mark says that a check has found something.',
      'The page {common.roadmap}.',
      [
        'Choose weeks, months, quarters or years, or press {kit.axis.fit} to see everything.',
        'Drag the line of the day to see how the board stands then.',
      ],
      'In the summer two systems run side by side. The roadmap shows for how long.',
    ],
    'roadmap.reader': [
      'Read about one line of it',
      'Press a name, and the side says what it is, which plans name it, and what goes with it.',
      'The page {common.roadmap}.',
      [],
      'Press “Meter bench”: it retires in 2034, and no plan replaces it.',
    ],
    'plan.new': [
      'Make a plan',
      'Call it by what will be different afterwards. The rest can grow.',
      '{roadmap.newPlan}, on the page {common.roadmap}.',
      [
        'Name the plan.',
        'Give it a first and a last day under {plan.window}, if you know them.',
        'Add what it introduces, retires or changes.',
      ],
      '“Leave the letter press”, from January to June.',
    ],
    'plan.open': [
      'Bring a plan to its end',
      'The page of a plan holds everything about it, and says what is still needed for the next step: a day, an owner, an accepted decision.',
      'Press a plan on the roadmap, then {roadmap.openPlan}.',
      ['Put in order what keeps it from the next step.', 'Press the next step at the top.'],
      'Two points keep the plan from being agreed. One is an owner: you find one the same day.',
    ],
    'plan.interfaces': [
      'Move the interfaces along',
      'When one application takes the place of another, each of its interfaces moves on a day. The plan counts which ones still have none.',
      '{plan.interfaces}, on the page of the plan.',
      ['Say to what it moves.', 'Give it a day, or press {plan.giveTheRest}.'],
      'Six interfaces hang on the old system. Four move in March, and the last two in May.',
    ],
    'plan.replace': [
      'Replace an application',
      'Say what goes, what comes, and from when to when both run. The app makes the plan, with its milestones.',
      '{field.replace}, in the details of an application.',
      [
        'Choose a new application, or one that is there already.',
        'Give the two days.',
        'Press {replace.start}.',
      ],
      'The new bill preview comes in April; until July the old one runs along.',
    ],
    'roadmap.findings': [
      'See what does not add up',
      'The roadmap lists what its days contradict, such as an application that retires while others still use it.',
      '{frame.checks}, at the foot of the page {common.roadmap}.',
      [],
      'A platform goes in June, and an application on it stays until December.',
    ],
    'plan.initiative': [
      'Show a plan to the scopes above',
      'An initiative also stands on the roadmaps of the scopes above, up to the organisation.',
      '{plan.initiativeTurnOn}, in the menu on the page of the plan.',
      [],
      'The directors see eight initiatives, and not all sixty plans.',
    ],
    'plan.shift': [
      'Move all days of a plan',
      'Milestones and dates move together, by as many days as you say.',
      '{roadmap.shift}, on the page of the plan.',
      [],
      'The supplier is three weeks late. So is the plan, in one step.',
    ],
  },
  background: [
    {
      title: 'The steps of a plan',
      text: `A plan goes from **{plan.draft}** to **{plan.agreed}**, **{plan.running}** and **{plan.done}**. Each step asks for a little more:

- to be agreed, it has an owner, days, and accepted decisions;
- to run, its first day has come;
- to be done, everything that it names has come, gone or moved.

It can also be **{plan.abandoned}**. Then it stays readable, and those of its days that were still to come are taken back.`,
    },
  ],
}
