import type { WordRows } from './wordRows.ts'

/** Keys of plan, replace, roadmap. */
export const plansWords: WordRows = {
  'plan.abandoned': { en: 'Abandoned', nl: 'Gestopt', de: 'Aufgegeben' },
  'plan.agreed': { en: 'Agreed', nl: 'Afgesproken', de: 'Vereinbart' },
  'plan.backToPlan': { en: 'Back to the plan', nl: 'Terug naar het plan', de: 'Zurück zum Plan' },
  'plan.done': { en: 'Done', nl: 'Klaar', de: 'Fertig' },
  'plan.draft': { en: 'Draft', nl: 'Concept', de: 'Entwurf' },
  'plan.running': { en: 'Running', nl: 'Loopt', de: 'Läuft' },
  'plan.tplApproach': { en: 'Approach', nl: 'Aanpak', de: 'Vorgehen' },
  'plan.tplBusinessCase': { en: 'Business case', nl: 'Businesscase', de: 'Business Case' },
  'plan.tplGoal': { en: 'Goal', nl: 'Doel', de: 'Ziel' },
  'plan.tplPhases': { en: 'Phases', nl: 'Fases', de: 'Phasen' },
  'plan.tplRisks': { en: 'Risks', nl: 'Risico’s', de: 'Risiken' },
  'plan.tplRollback': { en: 'Rollback', nl: 'Terugdraaien', de: 'Rückfallplan' },
  'replace.cutoverMilestone': { en: 'Cutover', nl: 'Omschakeling', de: 'Umstellung' },
  'replace.planTitle': {
    en: 'Replace {from} with {to}',
    nl: '{from} vervangen door {to}',
    de: '{from} durch {to} ersetzen',
  },
  'replace.shadowMilestone': {
    en: 'Shadow run starts',
    nl: 'Schaduwdraaien begint',
    de: 'Schattenbetrieb beginnt',
  },
  'replace.tap': { en: 'Shadow run', nl: 'Schaduwdraaien', de: 'Schattenbetrieb' },
}
