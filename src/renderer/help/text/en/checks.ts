import type { ChapterText } from '../helpText.ts'

export const checks: ChapterText = {
  title: 'Find what does not add up',
  intro:
    'The app compares what the scopes say, and tells where something is missing, out of date or contradictory. Each finding says why it matters and how to put it right.',
  sections: {
    'checks.open': [
      'See what was found',
      'The findings are ordered by weight: what has to be put right, what you should look at, and what is only good to know.',
      '{frame.checks}, under {frame.acrossOrganisation} in the scope tree, or on the home of a scope.',
      ['Choose the scope that you answer for.', 'Press a line to see where it applies.'],
      'Three findings have to be fixed. Two are about a platform that goes too early.',
    ],
    'checks.pick': [
      'Put a finding right',
      'The first button leads to the very field that needs a change, or makes the change at once.',
      'The page {frame.checks}, with a finding open.',
      ['Read under {check.list.how} what helps.', 'Press the first button.', 'Go on with the next one.'],
      '“Application without an owner”: press {check.action.setOwner}, and choose the unit.',
    ],
    'checks.accepted': [
      'Mark a finding as intended',
      'Sometimes things are meant to be as they are. Say why, and the finding leaves the list. You can take that back.',
      '{check.mark.open}, on a finding. What has to be put right cannot be marked.',
      ['Write the reason.', 'Press {check.mark.confirm}.'],
      'The spare pump has no successor, because nobody will need one.',
    ],
  },
}
