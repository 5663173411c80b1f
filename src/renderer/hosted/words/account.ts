import type { WordRows } from '#shared/words/wordRows.ts'

export const accountWords: WordRows = {
  'hosted.account.menu': {
    en: 'Your account',
    nl: 'Je account',
    de: 'Ihr Konto',
  },
  'hosted.account.sameTab': {
    en: 'opens in this tab',
    nl: 'opent in dit tabblad',
    de: 'öffnet in diesem Tab',
  },
  'hosted.administration': {
    en: 'Administration',
    nl: 'Beheer',
    de: 'Verwaltung',
  },
  'hosted.agent.address': {
    en: 'Address for an agent',
    nl: 'Adres voor een agent',
    de: 'Adresse für einen Agenten',
  },
  'hosted.agent.reach': {
    en: 'An agent reaches this landscape on the server itself, at {address}. What it changes lands at once, under your name, in everybody’s Activity. Its address and tokens are on the Agents page.',
    nl: 'Een agent bereikt dit landschap op de server zelf, op {address}. Wat hij wijzigt, staat er meteen, onder jouw naam, in ieders Activiteit. Het adres en de tokens staan op de pagina Agenten.',
    de: 'Ein Agent erreicht diese Landschaft auf dem Server selbst, unter {address}. Was er ändert, gilt sofort, unter Ihrem Namen, und steht bei allen unter Aktivität. Adresse und Token finden Sie auf der Seite Agenten.',
  },
  'hosted.chip.newBadge': {
    en: 'you have a new badge',
    nl: 'je hebt een nieuwe badge',
    de: 'Sie haben ein neues Abzeichen',
  },
  'hosted.chip.tip': {
    en: 'your progress and account',
    nl: 'je voortgang en account',
    de: 'Ihr Fortschritt und Konto',
  },
  'hosted.grants': {
    en: 'Who may do what',
    nl: 'Wie wat mag',
    de: 'Wer was darf',
  },
  'hosted.myPage': {
    en: 'Account and sign-in',
    nl: 'Account en aanmelding',
    de: 'Konto und Anmeldung',
  },
  'hosted.progressNotTaken': {
    en: 'The server could not be told how far you are in your path. Try it again.',
    nl: 'De server was niet te bereiken om je voortgang op je pad bij te houden. Probeer het opnieuw.',
    de: 'Der Server war nicht zu erreichen, um Ihren Fortschritt auf dem Pfad festzuhalten. Versuchen Sie es erneut.',
  },
  'hosted.role.administrator': {
    en: 'Administrator',
    nl: 'Beheerder',
    de: 'Administrator',
  },
  'hosted.role.contributor': {
    en: 'Contributor',
    nl: 'Bijdrager',
    de: 'Mitwirkende',
  },
  'hosted.role.viewer': {
    en: 'Reader',
    nl: 'Lezer',
    de: 'Leser',
  },
  'hosted.signIn': {
    en: 'Sign in',
    nl: 'Aanmelden',
    de: 'Anmelden',
  },
  'hosted.signOut': {
    en: 'Sign out',
    nl: 'Afmelden',
    de: 'Abmelden',
  },
  'hosted.signOutFailed': {
    en: 'You are still signed in: the server could not be told. Try again once it answers.',
    nl: 'Je bent nog aangemeld: de server was niet te bereiken. Probeer het opnieuw zodra hij antwoordt.',
    de: 'Sie sind noch angemeldet: Der Server war nicht zu erreichen. Versuchen Sie es erneut, sobald er antwortet.',
  },
  'hosted.signedInAnew': {
    en: 'Somebody else is signed in here now, so nothing was sent. Sign in again to go on under your own name.',
    nl: 'Hier is nu iemand anders aangemeld, dus er is niets verstuurd. Meld je weer aan om onder je eigen naam verder te gaan.',
    de: 'Hier ist jetzt jemand anderes angemeldet, deshalb wurde nichts gesendet. Melden Sie sich wieder an, um unter Ihrem eigenen Namen weiterzuarbeiten.',
  },
  'hosted.signedInAs': {
    en: 'Signed in as {name} ({role})',
    nl: 'Aangemeld als {name} ({role})',
    de: 'Angemeldet als {name} ({role})',
  },
}
