import type { WordRows } from './wordRows.ts'

export const agentWords: WordRows = {
  'agent.changeFailed': {
    en: 'The agent server was not changed: {message}',
    nl: 'De agentserver is niet gewijzigd: {message}',
    de: 'Der Agent-Server wurde nicht geändert: {message}',
  },
  'agent.connected': { en: '{name} is connected.', nl: '{name} is verbonden.', de: '{name} ist verbunden.' },
  'agent.copied': { en: 'Copied', nl: 'Gekopieerd', de: 'Kopiert' },
  'agent.copy': { en: 'Copy', nl: 'Kopiëren', de: 'Kopieren' },
  'agent.desktopOnly': {
    en: 'Agents connect through the desktop app.',
    nl: 'Agents maken verbinding via de desktop-app.',
    de: 'Agenten verbinden sich über die Desktop-App.',
  },
  'agent.download': {
    en: 'Get the desktop app',
    nl: 'Desktop-app downloaden',
    de: 'Desktop-App herunterladen',
  },
  'agent.driving': {
    en: '{name} is moving the app',
    nl: '{name} bedient de app',
    de: '{name} steuert die App',
  },
  'agent.drivingFor': {
    en: '{name} is moving the app: {purpose}',
    nl: '{name} bedient de app: {purpose}',
    de: '{name} steuert die App: {purpose}',
  },
  'agent.drivingHint': {
    en: 'You can go on working.',
    nl: 'Je kunt gewoon doorwerken.',
    de: 'Sie können weiterarbeiten.',
  },
  'agent.enable': {
    en: 'Let agents connect on this computer',
    nl: 'Agents op deze computer toelaten',
    de: 'Agenten auf diesem Computer zulassen',
  },
  'agent.listening': {
    en: 'Ready at port {port}. No agent is connected yet.',
    nl: 'Klaar op poort {port}. Er is nog geen agent verbonden.',
    de: 'Bereit an Port {port}. Noch ist kein Agent verbunden.',
  },
  'agent.mode': { en: 'What it may use', nl: 'Wat hij mag gebruiken', de: 'Was er nutzen darf' },
  'agent.modeBoth': { en: 'Both', nl: 'Beide', de: 'Beides' },
  'agent.modeCode': { en: 'Code', nl: 'Code', de: 'Code' },
  'agent.modeNote': {
    en: 'Tools are single steps, such as adding an application. With code the agent sends a script that takes many steps at once, and can try it first. Choose Both unless your agent gets lost among so many tools.',
    nl: 'Tools zijn losse stappen, zoals een applicatie toevoegen. Met code stuurt de agent een script dat veel stappen in één keer doet, en dat hij eerst kan proberen. Kies Beide, tenzij je agent verdwaalt in zoveel tools.',
    de: 'Werkzeuge sind einzelne Schritte, etwa eine Anwendung hinzufügen. Mit Code sendet der Agent ein Skript, das viele Schritte auf einmal macht und das er vorher ausprobieren kann. Wählen Sie Beides, es sei denn, Ihr Agent verliert sich in so vielen Werkzeugen.',
  },
  'agent.modeTools': { en: 'Tools', nl: 'Tools', de: 'Werkzeuge' },
  'agent.modeWhy': { en: 'Which one?', nl: 'Welke?', de: 'Was wählen?' },
  'agent.moved': {
    en: 'Port {from} was busy: agents that use it need the new address below.',
    nl: 'Poort {from} was bezet: agents die hem gebruiken, hebben het nieuwe adres hieronder nodig.',
    de: 'Port {from} war belegt: Agenten, die ihn nutzen, brauchen die neue Adresse unten.',
  },
  'agent.newToken': { en: 'New token', nl: 'Nieuw token', de: 'Neues Token' },
  'agent.newTokenNote': {
    en: 'Whoever uses the old one is then cut off.',
    nl: 'Wie het oude gebruikt, heeft dan geen toegang meer.',
    de: 'Wer das alte nutzt, hat dann keinen Zugang mehr.',
  },
  'agent.recipeEachStart': {
    en: 'This system keeps no passwords, so the token is new after each start of the app: then copy it again.',
    nl: 'Dit systeem bewaart geen wachtwoorden, dus is het token na elke start van de app nieuw: kopieer het dan opnieuw.',
    de: 'Dieses System bewahrt keine Passwörter auf, daher ist das Token nach jedem Start der App neu: Kopieren Sie es dann erneut.',
  },
  'agent.recipeFile': {
    en: 'Add this to {file}.',
    nl: 'Voeg dit toe aan {file}.',
    de: 'Fügen Sie dies in {file} ein.',
  },
  'agent.recipeOnce': { en: 'Once is enough.', nl: 'Eén keer is genoeg.', de: 'Einmal genügt.' },
  'agent.recipes': { en: 'Set it up', nl: 'Instellen', de: 'Einrichten' },
  'agent.recipesNote': {
    en: 'Copy this into the agent you use.',
    nl: 'Kopieer dit naar de agent die je gebruikt.',
    de: 'Kopieren Sie dies in den Agenten, den Sie nutzen.',
  },
  'agent.scopeRemoved': {
    en: '{agent} removed {name} for good ({what}). You had said: “{said}”',
    nl: '{agent} heeft {name} definitief verwijderd ({what}). Je had gezegd: “{said}”',
    de: '{agent} hat {name} endgültig entfernt ({what}). Sie hatten gesagt: „{said}“',
  },
  'agent.scopeRemovedWhat': {
    en: 'views: {views}, other records: {records}',
    nl: 'weergaven: {views}, andere records: {records}',
    de: 'Ansichten: {views}, andere Einträge: {records}',
  },
  'agent.someone': { en: 'An agent', nl: 'Een agent', de: 'Ein Agent' },
  'agent.stop': { en: 'Stop it', nl: 'Stoppen', de: 'Anhalten' },
  'agent.tabClaude': { en: 'Claude Code', nl: 'Claude Code', de: 'Claude Code' },
  'agent.tabClaudeDesktop': { en: 'Claude Desktop', nl: 'Claude Desktop', de: 'Claude Desktop' },
  'agent.tabCodex': { en: 'Codex', nl: 'Codex', de: 'Codex' },
  'agent.tabCursor': { en: 'Cursor', nl: 'Cursor', de: 'Cursor' },
  'agent.tabOther': { en: 'Other', nl: 'Andere', de: 'Andere' },
  'agent.title': { en: 'Connect an agent', nl: 'Agent verbinden', de: 'Agenten verbinden' },
  'agent.what': {
    en: 'An assistant of your choice can read this work and change it with you. You see each of its steps, and can take it back.',
    nl: 'Een assistent naar keuze kan dit werk lezen en het samen met je wijzigen. Je ziet elke stap die hij zet, en kunt die terugdraaien.',
    de: 'Ein Assistent Ihrer Wahl kann diese Arbeit lesen und mit Ihnen ändern. Sie sehen jeden seiner Schritte und können ihn zurücknehmen.',
  },
}
