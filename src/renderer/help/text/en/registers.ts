import type { ChapterText } from '../helpText.ts'

export const registers: ChapterText = {
  title: 'Lists of the whole organisation',
  intro:
    'The register lists every application, service and platform of all scopes, each of them once. Nobody has to keep it: it is read from what the scopes say.',
  picture: 'The register of applications',
  sections: {
    'register.open': [
      'See all applications',
      'For each application you see which scope keeps it, its lifecycle, its owner, and whether the checks have found something.',
      '{frame.applications}, under {frame.acrossOrganisation} in the scope tree.',
      [
        'Press a row to read about it at the side.',
        'Press {register.openOnBoard} to see it among its neighbours.',
      ],
      'How many applications do we have? Eighty-four, and five of them have no owner.',
    ],
    'register.tabs': [
      'See all services and platforms',
      'The other two lists tell what applications use, what it runs on, and who maintains it.',
      '{register.tabServices} and {register.tabPlatforms}, over the list.',
      [],
      'Two services are used by other teams, but nobody has marked them as shared.',
    ],
    'register.list': [
      'Filter, group and sort a list',
      'Every long list in the app works like this. What you choose is remembered for you.',
      '{kit.filter.filter}, {kit.filter.groupOn} and {kit.filter.view}, over the list. Press the head of a column to sort by it.',
      [],
      'Group by owner and filter by {lifecycle.retiring}: each team sees what it has to replace.',
    ],
  },
}
