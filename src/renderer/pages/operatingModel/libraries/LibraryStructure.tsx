/*
 * Draws the content of a library with the same lanes and cards that the organisation's own
 * structure uses. For that the entries are first turned into unit types whose ids are the entries,
 * so that ticks, notes and slots can all be looked up by one key. Roles inside a unit type appear
 * as chips on its card, and the others follow in a list with ticks of their own. What is ticked or
 * comes along is read from the context of the dialog.
 */
import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { slotRange } from '#renderer/model/organisation/slots.ts'
import { unitTypeLanes } from '#renderer/model/organisation/unitTypeLanes.ts'
import { given } from '#shared/given.ts'
import type { Language } from '#shared/words/languages.ts'
import { plural } from '#shared/words/translate.ts'

import { countsLine } from '../readerParts/countsLine.ts'
import { placeOf } from '../structure/placeWords.ts'
import { StructureLanes } from '../structure/StructureLanes.tsx'
import { TypeCard } from '../structure/TypeCard.tsx'
import type { Library, RoleEntry } from './builtIn/library.ts'
import { rowOf, useChoosing } from './choosing.ts'
import { EntryNote } from './EntryNote.tsx'
import { EntryTick } from './EntryTick.tsx'
import { looseRoles } from './libraryLookups.ts'
import { LooseRole } from './LooseRole.tsx'
import { RoleAnswers } from './RoleAnswers.tsx'

/** What a library holds, drawn like the organisation's own structure, to tick what comes in. */
export function LibraryStructure() {
  const { t, language } = useStrings()
  const { library } = useChoosing()
  const { name, note, version, unitTypes, roles, responsibilities } = library
  // Made in the language of the reader, so the cards get plain texts and not one per language.
  const types = libraryTypes(library, language)
  const loose = looseRoles(library)
  return (
    <div className="operating-library">
      <p>{note[language]}</p>
      <p className="operating-quiet">
        {[
          t('operating.libraryVersion', { version }),
          countsLine(t, unitTypes.length, roles.length, responsibilities.length),
          t('operating.libraryHint'),
        ].join(' · ')}
      </p>
      {types.length > 0 && (
        <StructureLanes
          structure={unitTypeLanes(types)}
          label={t('operating.libraryStructure', { library: name })}
          organisation={{ name: t('operating.theOrganisation') }}
          laneLabel={(lane) => t('operating.lane', { lane })}
          card={(type) => <EntryCard key={type.id} type={type} types={types} />}
        />
      )}
      {loose.length > 0 && (
        <section>
          <h2>{t('operating.libraryLooseRoles')}</h2>
          <ul className="operating-loose">
            {loose.map((role) => (
              <LooseRole key={role.entry} role={role} />
            ))}
          </ul>
        </section>
      )}
    </div>
  )
}

/** The unit types as an operating model has them, by their entries. */
function libraryTypes({ unitTypes }: Library, language: Language): UnitType[] {
  // The entry takes the place of the id, which keeps within valid as it stands, since it names
  // parents by entry too. The position in the library becomes the order: the third unit type gets
  // order 2.
  return unitTypes.map(({ entry, name, purpose, top, within, spans, slots, limit }, order) => ({
    id: entry,
    name: name[language],
    purpose: purpose[language],
    within,
    slots,
    order,
    ...given({ top, spans, limit }),
  }))
}

interface EntryCardProps {
  readonly type: UnitType
  readonly types: readonly UnitType[]
}

/**
 * A slot's role is looked up among the roles of the library without a fallback, so each slot must
 * name a role that the library has.
 */
function EntryCard({ type, types }: EntryCardProps) {
  const { t } = useStrings()
  const { library } = useChoosing()
  const { id, name, purpose, limit, slots, spans } = type
  return (
    <TypeCard
      id={id}
      look="plain"
      dashed={useComesAlong(id)}
      head={<EntryTick entry={id} name={name} />}
      meta={[
        spans && t('operating.spansBadge'),
        limit !== undefined &&
          plural(t, { one: 'operating.limitLineOne', other: 'operating.limitLine' }, limit),
      ]}
      place={t('operating.sitsIn', { where: placeOf(type, types, t) })}
    >
      {slots.length === 0 && <p>{t('operating.libraryNoSlots')}</p>}
      {slots.map((slot) => (
        <SlotRole
          key={slot.role}
          role={library.roles.find(({ entry }) => entry === slot.role)!}
          range={slotRange(slot)}
        />
      ))}
      <EntryNote entry={id} />
      <p>{purpose}</p>
    </TypeCard>
  )
}

/** An entry that comes in though nobody ticked it. */
function useComesAlong(entry: string): boolean {
  const { coming, ticked } = useChoosing()
  const row = rowOf(coming, entry)
  // Dashed are entries that will be made or reused without a tick. Tick a unit type alone, and a
  // role that comes in with it has a row but is not in ticked, so its chip is dashed. A row with
  // fate inModel brings nothing new and stays plain.
  return row !== undefined && row.fate !== 'inModel' && !ticked.includes(entry)
}

/** A role in its unit type, which unfolds what it answers for. */
function SlotRole({ role, range }: { readonly role: RoleEntry; readonly range: string }) {
  // Has no tick: a role on a card is not chosen there, only read.
  const { language } = useStrings()
  // Each chip has its own state, so several roles can be unfolded at once. LibraryDialog keys the
  // structure by library, which folds them all again on a switch.
  const [isOpen, open] = useState(false)
  // React writes a false data attribute out as text, so undefined is passed instead to leave the
  // attribute off.
  return (
    <>
      <button
        type="button"
        className="operating-chip"
        data-dashed={useComesAlong(role.entry) || undefined}
        aria-expanded={isOpen}
        onClick={() => open(!isOpen)}
      >
        {role.name[language]}
        <small>{range}</small>
      </button>
      {isOpen && <RoleAnswers role={role} />}
    </>
  )
}
