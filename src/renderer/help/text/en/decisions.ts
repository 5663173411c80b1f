import type { ChapterText } from '../helpText.ts'

export const decisions: ChapterText = {
  title: 'Decide, and remember why',
  intro:
    'A decision says what was chosen, from which options, and who agreed. Years later people can still read the reasons.',
  picture: 'A decision under review, beside the list',
  worked: {
    title: 'from a question to a decision',
    steps: [
      'Press {adr.new} and type what is decided: **Readings stay in our own store**.',
      'Write the question, at least two options, and which one you would choose, with the reason.',
      'Add the two colleagues who have to agree, press {kit.focused.save}, and then {adr.verbReview}.',
      'Once they have approved, press {adr.verbAccept}.',
    ],
  },
  sections: {
    'decisions.write': [
      'Write a decision',
      'The text has a box for each question: what is it about, what are the options, which one, and what follows from it. The side column says what is still open.',
      '{adr.new}, on the page {common.decisions}.',
      [
        'Say in a few words what is decided, and what it is about. Then press {adr.create}.',
        'Fill the boxes in any order. Empty ones can wait.',
        'Press {kit.focused.save}.',
      ],
      'Two options for the hourly readings: our own store, or that of the supplier.',
    ],
    'decisions.sign': [
      'Ask others to sign',
      'Signers say what they think of a decision: approved or rejected. Their words stay with it.',
      '{adr.signers}, while you write the decision.',
      [
        'Press {adr.addSigner}.',
        'Choose the person, and say in which role.',
        'Press {kit.focused.save}, and then {adr.verbReview} on the decision.',
      ],
      'The data steward signs for privacy, and the architect for the domain.',
    ],
    'decisions.accept': [
      'Accept a decision',
      'From then on its text stays as it is. The decision can only be replaced by another one.',
      '{adr.verbAccept}, at the top of the decision.',
      ['See at the side whether anything is still open.', 'Press {adr.verbAccept}.'],
      'Both signers approve. You accept the decision, and the plan that rests on it can go on.',
    ],
    'decisions.replace': [
      'Replace a decision that no longer fits',
      'An accepted decision is never rewritten. A new one takes its place, and both stay readable.',
      '{adr.verbSupersede}, in the menu of an accepted decision.',
      ['Choose the decision that replaces it, or press {adr.writeReplacement}.'],
      'Readings no longer live with the supplier. Whoever finds the old decision is led to the new one.',
    ],
    'decisions.above': [
      'See which decisions hold here',
      'What a scope above has decided holds here too. It stands under your own decisions, with the name of its scope.',
      'The page {common.decisions}.',
      [],
      'The organisation decided that there is one register for each fact. Your team sees it in its own list.',
    ],
    'decisions.reject': [
      'Reject or withdraw a decision',
      'It stays in the list with the reason, so that nobody has to think it over twice.',
      '{adr.verbReject}, on a decision under review, or {adr.verbWithdraw}, in the menu of one that is only proposed.',
      [],
      'Customers will not read their own radio: it would cost more than it brings.',
    ],
  },
  background: [
    {
      title: 'The steps of a decision',
      text: `1. **{adr.statusProposed}**: it is being written. Everybody can still change it.
2. **{adr.statusReviewing}**: the signers say what they think.
3. **{adr.statusAccepted}**: it holds, here and in the scopes below.

It can also end: **{adr.statusRejected}** before it was accepted, or **{adr.statusSuperseded}** afterwards.`,
    },
  ],
}
