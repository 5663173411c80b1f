import type { WordRows } from '#shared/words/wordRows.ts'

export const connectingWords: WordRows = {
  'hosted.connect': {
    en: 'Connect to a server…',
    nl: 'Verbinden met een server…',
    de: 'Mit einem Server verbinden…',
  },
  'hosted.dialog.another': {
    en: 'Or connect to another address',
    nl: 'Of verbind met een ander adres',
    de: 'Oder mit einer anderen Adresse verbinden',
  },
  'hosted.dialog.cancel': {
    en: 'Cancel',
    nl: 'Annuleren',
    de: 'Abbrechen',
  },
  'hosted.dialog.connect': {
    en: 'Connect',
    nl: 'Verbinden',
    de: 'Verbinden',
  },
  'hosted.dialog.connectTo': {
    en: 'Connect to {origin}',
    nl: 'Verbinden met {origin}',
    de: 'Mit {origin} verbinden',
  },
  'hosted.dialog.explain': {
    en: 'Work kept on a server you and your colleagues share. Changes travel as they are made.',
    nl: 'Werk op een server die je met je collega’s deelt. Wijzigingen gaan er meteen heen.',
    de: 'Arbeit auf einem Server, den Sie mit Kolleginnen und Kollegen teilen. Änderungen gehen sofort dorthin.',
  },
  'hosted.dialog.forget': {
    en: 'Forget this server',
    nl: 'Deze server vergeten',
    de: 'Diesen Server vergessen',
  },
  'hosted.dialog.forgetFailed': {
    en: '{origin} could not be taken off this list. Try again.',
    nl: '{origin} kon niet van deze lijst worden gehaald. Probeer het opnieuw.',
    de: '{origin} konnte nicht von dieser Liste genommen werden. Versuchen Sie es erneut.',
  },
  'hosted.dialog.forgetOne': {
    en: 'Forget',
    nl: 'Vergeten',
    de: 'Vergessen',
  },
  'hosted.dialog.forgetOneHint': {
    en: 'Take {origin} off this list and forget its sign-in on this computer',
    nl: '{origin} van deze lijst halen en de aanmelding op deze computer vergeten',
    de: '{origin} von dieser Liste nehmen und die Anmeldung auf diesem Computer vergessen',
  },
  'hosted.dialog.notAnAddress': {
    en: 'That does not read as a web address.',
    nl: 'Dat is geen webadres.',
    de: 'Das ist keine Webadresse.',
  },
  'hosted.dialog.openNow': {
    en: 'Open now',
    nl: 'Nu geopend',
    de: 'Jetzt geöffnet',
  },
  'hosted.dialog.openOwnTab': {
    en: 'Open {origin} in a tab of its own',
    nl: '{origin} in een eigen tabblad openen',
    de: '{origin} in einem eigenen Tab öffnen',
  },
  'hosted.dialog.recent': {
    en: 'Servers on this computer',
    nl: 'Servers op deze computer',
    de: 'Server auf diesem Computer',
  },
  'hosted.dialog.signIn': {
    en: 'This server shows nothing until you have signed in, and the sign-in was not finished. Connect again to sign in.',
    nl: 'Deze server toont niets tot je bent aangemeld, en de aanmelding is niet afgerond. Verbind opnieuw om je aan te melden.',
    de: 'Dieser Server zeigt nichts, solange Sie nicht angemeldet sind, und die Anmeldung wurde nicht abgeschlossen. Verbinden Sie sich noch einmal, um sich anzumelden.',
  },
  'hosted.dialog.someoneElse': {
    en: 'Sign in as someone else',
    nl: 'Aanmelden als iemand anders',
    de: 'Als jemand anderes anmelden',
  },
  'hosted.dialog.someoneElseHint': {
    en: 'The sign-in page asks which account to use, instead of using the one it remembers.',
    nl: 'De aanmeldpagina vraagt welk account je wilt gebruiken, in plaats van het account dat ze heeft onthouden.',
    de: 'Die Anmeldeseite fragt, welches Konto Sie verwenden möchten, statt das gemerkte zu nehmen.',
  },
  'hosted.dialog.title': {
    en: 'Connect to a server',
    nl: 'Verbinden met een server',
    de: 'Mit einem Server verbinden',
  },
  'hosted.dialog.url': {
    en: 'Address',
    nl: 'Adres',
    de: 'Adresse',
  },
  'hosted.dialog.urlHint': {
    en: 'For example https://landscape.example.com',
    nl: 'Bijvoorbeeld https://landschap.example.com',
    de: 'Zum Beispiel https://landschaft.example.com',
  },
  'hosted.dialog.waiting.one': {
    en: '1 change waits for it',
    nl: '1 wijziging wacht erop',
    de: '1 Änderung wartet darauf',
  },
  'hosted.dialog.waiting.other': {
    en: '{count} changes wait for it',
    nl: '{count} wijzigingen wachten erop',
    de: '{count} Änderungen warten darauf',
  },
  'hosted.dialog.working': {
    en: 'Connecting…',
    nl: 'Verbinden…',
    de: 'Verbindung wird aufgebaut…',
  },
  'hosted.reconnect': {
    en: 'Reconnect to the server',
    nl: 'Opnieuw verbinden met de server',
    de: 'Wieder mit dem Server verbinden',
  },
  'hosted.refused.auth': {
    en: 'Something in front of that server wants you to sign in before it will answer. Open the address in a browser, sign in there, and try again.',
    nl: 'Iets vóór die server wil dat je je eerst aanmeldt. Open het adres in een browser, meld je daar aan en probeer het opnieuw.',
    de: 'Etwas vor diesem Server verlangt eine Anmeldung, bevor er antwortet. Öffnen Sie die Adresse in einem Browser, melden Sie sich dort an und versuchen Sie es noch einmal.',
  },
  'hosted.refused.core': {
    en: 'This server needs a different version of this app. Install the version that server offers and try again.',
    nl: 'Deze server heeft een andere versie van deze app nodig. Installeer de versie die de server aanbiedt en probeer het opnieuw.',
    de: 'Dieser Server braucht eine andere Version dieser App. Installieren Sie die Version, die der Server anbietet, und versuchen Sie es noch einmal.',
  },
  'hosted.refused.feedbackHub': {
    en: 'This address is Brackwyn’s feedback hub, not an environment: there is nothing to open in the app here. Its pages open in a browser. Connect to the address of your environment instead.',
    nl: 'Dit adres is de feedbackhub van Brackwyn en geen omgeving: in de app valt hier niets te openen. De pagina’s openen in een browser. Verbind in plaats daarvan met het adres van je omgeving.',
    de: 'Diese Adresse ist der Feedback-Hub von Brackwyn und keine Umgebung: In der App gibt es hier nichts zu öffnen. Seine Seiten öffnen sich in einem Browser. Verbinden Sie sich stattdessen mit der Adresse Ihrer Umgebung.',
  },
  'hosted.refused.format': {
    en: 'This server keeps its folders in a different format than this app reads. Install the current version and try again.',
    nl: 'Deze server bewaart zijn mappen in een andere vorm dan deze app leest. Installeer de huidige versie en probeer het opnieuw.',
    de: 'Dieser Server behält seine Ordner in einem anderen Format, als diese App liest. Installieren Sie die aktuelle Version und versuchen Sie es noch einmal.',
  },
  'hosted.refused.notAnEnvironment': {
    en: 'Something answered at that address, but it was not one of these servers (it said {status}). Check the address you were given.',
    nl: 'Er kwam antwoord van dat adres, maar niet van zo’n server (het antwoord was {status}). Controleer het adres dat je hebt gekregen.',
    de: 'Unter dieser Adresse hat etwas geantwortet, aber kein solcher Server (die Antwort war {status}). Prüfen Sie die Adresse, die Sie bekommen haben.',
  },
  'hosted.refused.protocol': {
    en: 'This server speaks a newer version of the protocol than this app does. Install the current version and try again.',
    nl: 'Deze server spreekt een nieuwere versie van het protocol dan deze app. Installeer de huidige versie en probeer het opnieuw.',
    de: 'Dieser Server spricht eine neuere Version des Protokolls als diese App. Installieren Sie die aktuelle Version und versuchen Sie es noch einmal.',
  },
  'hosted.refused.twoAccounts': {
    en: 'This server takes you for one person, then for another, so nothing is sent to it. Sign in again, or ask whoever runs it.',
    nl: 'Deze server ziet je eerst als de ene persoon en dan als een andere. Daarom wordt er niets naartoe gestuurd. Meld je opnieuw aan, of vraag het wie de server beheert.',
    de: 'Dieser Server hält Sie erst für die eine Person, dann für eine andere. Deshalb wird nichts an ihn gesendet. Melden Sie sich noch einmal an, oder fragen Sie, wer den Server betreibt.',
  },
  'hosted.refused.unreachable': {
    en: 'There was no answer from that address.',
    nl: 'Er kwam geen antwoord van dat adres.',
    de: 'Von dieser Adresse kam keine Antwort.',
  },
  'hosted.switch': {
    en: 'Switch server…',
    nl: 'Andere server…',
    de: 'Server wechseln…',
  },
  'hosted.update.get': {
    en: 'Get the matching app',
    nl: 'De passende app ophalen',
    de: 'Die passende App holen',
  },
  'hosted.update.mismatch': {
    en: 'This server needs a different version of this app. Get the app that matches this server and try again.',
    nl: 'Deze server heeft een andere versie van deze app nodig. Haal de app op die bij deze server past en probeer het opnieuw.',
    de: 'Dieser Server braucht eine andere Version dieser App. Holen Sie die App, die zu diesem Server passt, und versuchen Sie es noch einmal.',
  },
}
