import type { Translate } from '#shared/words/interpolate.ts'

import { nameIn, type OperatingModel } from '../operatingModel.ts'
import type { OperatingException } from './operatingException.ts'

/** An exception as people read it. */
export interface ExceptionWords {
  readonly role: string
  readonly title: string
  readonly who: string
  readonly says: string
  readonly instead: string
}

export function exceptionWords(
  exception: OperatingException,
  { roles, unitTypes }: OperatingModel,
  t: Translate,
): ExceptionWords {
  const { on } = exception
  const role = nameIn(roles, exception.roleId)
  const where = on === 'type' ? nameIn(unitTypes, exception.typeId) : exception.unitName
  const title = t('operating.exTitle', { role, where })
  if (on === 'outside') {
    const who = t('operating.exOutside', { holder: exception.holder, unit: where })
    return { role, title, who, says: role, instead: '—' }
  }
  const { saysRole, departsFrom } = exception
  const unit = on === 'type' ? undefined : exception.saysUnit
  return {
    role,
    title,
    who: whoWords(exception, where, t),
    says:
      saysRole === undefined
        ? t('operating.byNestingCap')
        : [nameIn(roles, saysRole), unit].filter(Boolean).join(', '),
    instead: departsFrom === undefined ? t('operating.byNesting') : nameIn(roles, departsFrom),
  }
}

function whoWords(exception: OperatingException, where: string, t: Translate): string {
  if (exception.on === 'holder') {
    return t('operating.exByHolder', { holder: exception.holder, unit: where })
  }
  return exception.on === 'type'
    ? t('operating.exByType', { type: where })
    : t('operating.exByUnit', { unit: where })
}
