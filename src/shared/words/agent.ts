import type { WordRows } from './wordRows.ts'

export const agentWords: WordRows = {
  'agent.changeFailed': {
    en: 'The agent server was not changed: {message}',
    nl: 'De agentserver is niet gewijzigd: {message}',
    de: 'Der Agent-Server wurde nicht geändert: {message}',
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
  'agent.someone': { en: 'An agent', nl: 'Een agent', de: 'Ein Agent' },
  'agent.stop': { en: 'Stop it', nl: 'Stoppen', de: 'Anhalten' },
}
