import type { ChapterText } from '../helpText.ts'

export const observations: ChapterText = {
  title: 'From what you see to what helps',
  intro:
    'Write down what goes wrong, or well. Ask why until the asking ends, propose what would take the root cause away, try it out, and see whether it helped.',
  picture: 'What was seen, why it happens, and what would end it',
  worked: {
    title: 'one trouble, all the way',
    steps: [
      'Press {observation.new} and write what you saw: **Two meters hang at one address after a move**.',
      'Open it and press {observation.actAskWhy}. Because a swap is two records that nobody joins. And why is that?',
      'When nothing lies behind it any more, press {observation.thisIsRoot}.',
      'Open the root cause under {observation.stageWhy}, and press {observation.actSolution}: one record for each swap.',
    ],
  },
  sections: {
    'obs-record': [
      'Write down what you see',
      'A few words are enough, as you would tell it to a colleague. Causes and solutions come later.',
      '{observation.new}, on the page {common.observations}.',
      [
        'Say in a few words what was seen, where, by whom, and who is affected.',
        'If something like it is known, the form shows it: count it once more instead of writing it again.',
        'Press {observation.formRecord}.',
      ],
      '“Clerks keep their own list of blocked places.” Seen by the metering clerks, for months.',
    ],
    'obs-ask-why': [
      'Ask why it happens',
      'Each answer is a cause. Ask on, and you come from what hurts to what has to change.',
      '{observation.actAskWhy}, on an observation or a cause; all causes stand under {observation.stageWhy}.',
      [
        'Write the cause, or choose one that is known already.',
        'Press {observation.ladderAddDeeper} to look for what lies behind it, or {observation.ladderStop}.',
      ],
      'Why do clerks keep their own list? Because they cannot mark in the register what they know.',
    ],
    'obs-root': [
      'Find the root cause',
      'A root cause is where the asking ends: nothing lies behind it. Solutions are made for root causes, not for what merely hurts.',
      '{observation.thisIsRoot}, on a cause.',
      [
        'Say how you know that the cause is right, with {observation.actVerify}.',
        'Press {observation.thisIsRoot}.',
      ],
      'The register was built for one meter at a place, for ever. Four observations lead there.',
    ],
    'obs-map': [
      'See how everything hangs together',
      'The map shows each chain from left to right: what was seen, its causes, the root cause and the solutions. The heaviest chains stand on top.',
      '{observation.stageWhy}, shown as {observation.lensMap}.',
      ['Press a card to read it.', 'Drag from its edge to another card to link them.'],
      'Five troubles of three teams end in the same root cause. That is where to begin.',
    ],
    'sol-propose': [
      'Propose a solution',
      'A solution begins as an idea that would take away a root cause. It says itself what it needs before it can go on.',
      '{observation.actSolution}, on a root cause; all solutions stand under {observation.stageSolve}.',
      [
        'Say in a few words what would change.',
        'Estimate what it costs and what it brings.',
        'Write down what was tried before, and why it works now.',
      ],
      'A swap becomes one record, with both meters and the photo.',
    ],
    'sol-map': [
      'See the solutions on the map',
      'The map shows which root causes have a solution, and which are still waiting for one.',
      '{observation.stageSolve}, shown as {observation.lensMap}.',
      [],
      'One root cause has three solutions, and another has none.',
    ],
    'sol-test': [
      'Try it out first',
      'An experiment tests a solution on a small scale. Say beforehand what would prove it wrong.',
      '{solution.planExperiment}, on a solution.',
      [
        'Say where, by whom and until when.',
        'Press {solution.actStart} when it begins.',
        'At the end, say what came out: {solution.actConfirm}, {solution.actRefute} or {solution.actInconclusive}.',
      ],
      'A sticker with the number on each new meter: tried in one district, and refuted after a month.',
    ],
    'sol-decide': [
      'Turn a solution into a decision and a plan',
      'The app drafts a decision from what you know: the causes, the options and the outcome of the experiments.',
      '{solution.proposeDecision}, on a solution.',
      ['Have the decision accepted.', 'Press {solution.startPlan} to say who builds it, and when.'],
      'The experiment was confirmed. The decision needs two signatures, and no new text.',
    ],
    'obs-results': [
      'See whether it helped',
      'Once a solution is built, the app watches what it should have ended, and tells you when somebody sees it again.',
      '{observation.stageResults}, on the page {common.observations}.',
      [],
      'Built in May. In July someone saw two meters at one address again: ask why it came back.',
    ],
    'obs-archive': [
      'Archive an observation',
      'It leaves the lists and keeps its links. You can restore it.',
      '{observation.actArchive}, in the menu of an observation.',
      [],
      'The office has moved, so the draughty hall no longer matters.',
    ],
    'obs-below': [
      'See what the scopes below have seen',
      'Their records show beside your own, and stay where they are.',
      '{observation.scopesBelowOn}, on the page {common.observations}.',
      [],
      'The head of Customers sees what all four teams have written down.',
    ],
    'obs-merge': [
      'Merge records that say the same',
      'One stays; the others lead to it. You choose which words remain, and see what happens to the links.',
      '{observation.actMerge}, or tick several rows of the list.',
      [],
      'Three people wrote down the same late import. It is now one record, seen three times.',
    ],
    'obs-move': [
      'Move an observation to where it belongs',
      'It gets a number in the other scope, and a note stays here that says where it went.',
      '{observation.actMove}, in the menu of an observation.',
      [],
      'You saw it in Billing, but only Metering can change it.',
    ],
    'obs-seen': [
      'Count that it was seen again',
      'How often something is seen tells what to take up first.',
      '{observation.seenAgain}, on an observation.',
      [],
      'The night import stopped again. That makes seven times.',
    ],
  },
  background: [
    {
      title: 'What leads to what',
      text: `| Record | Says | Leads on to |
| --- | --- | --- |
| **{observation.kindObservation}** | what somebody saw | causes |
| **{observation.kindCause}** | why it happens | deeper causes |
| **{observation.rootCause}** | where the asking ends | solutions |
| **{solution.kindSolution}** | what would take it away | experiments, a decision, a plan |

A cause of a scope can lie behind observations of the scopes below it. So teams see that their trouble is not theirs alone.`,
    },
  ],
}
