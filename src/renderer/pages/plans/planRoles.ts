import { PLAN_ROLES, type PlanRole } from '#renderer/model/kinds/transition.ts'
import type { Translate } from '#shared/words/interpolate.ts'

const ROLE_LABEL: { readonly [role in PlanRole]: string } = {
  introduces: 'plan.introduces',
  retires: 'plan.retires',
  changes: 'plan.changes',
}

/** A stored file may say a role that this version does not know; it is shown as it stands. */
export function roleWord(role: string, t: Translate): string {
  return Object.hasOwn(ROLE_LABEL, role) ? t(ROLE_LABEL[role as PlanRole]) : role
}

export function roleOptions(t: Translate): { readonly value: PlanRole; readonly label: string }[] {
  return PLAN_ROLES.map((value) => ({ value, label: t(ROLE_LABEL[value]) }))
}
