import type { WordRows } from './wordRows.ts'

/** Keys of plan, roadmap. */
export const plansWords: WordRows = {
  'plan.abandoned': { en: 'Abandoned', nl: 'Gestopt', de: 'Aufgegeben' },
  'plan.agreed': { en: 'Agreed', nl: 'Afgesproken', de: 'Vereinbart' },
  'plan.done': { en: 'Done', nl: 'Klaar', de: 'Fertig' },
  'plan.draft': { en: 'Draft', nl: 'Concept', de: 'Entwurf' },
  'plan.running': { en: 'Running', nl: 'Loopt', de: 'Läuft' },
  'plan.tplApproach': { en: 'Approach', nl: 'Aanpak', de: 'Vorgehen' },
  'plan.tplBusinessCase': { en: 'Business case', nl: 'Businesscase', de: 'Business Case' },
  'plan.tplGoal': { en: 'Goal', nl: 'Doel', de: 'Ziel' },
  'plan.tplPhases': { en: 'Phases', nl: 'Fases', de: 'Phasen' },
  'plan.tplRisks': { en: 'Risks', nl: 'Risico’s', de: 'Risiken' },
  'plan.tplRollback': { en: 'Rollback', nl: 'Terugdraaien', de: 'Rückfallplan' },
}
