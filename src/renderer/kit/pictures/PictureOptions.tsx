import './pictureDialog.css'
import { type ReactNode, useId, useState } from 'react'

import type { Look } from '#shared/windowGrounds.ts'

import { leaveAsked } from '../drafts/leaveWithDrafts.ts'
import { useDraft } from '../drafts/useDraft.ts'
import { TextField } from '../fields/TextField.tsx'
import { useStrings } from '../language/useStrings.ts'
import { Segmented } from '../pages/Segmented.tsx'

interface PictureGroupProps {
  label: string
  children: ReactNode
}

export function PictureGroup({ label, children }: PictureGroupProps) {
  const id = useId()
  return (
    <div role="group" aria-labelledby={id} className="kit-picture__group">
      <span id={id}>{label}</span>
      {children}
    </div>
  )
}

interface PictureThemeProps {
  value: Look
  onChange: (look: Look) => void
}

export function PictureTheme({ value, onChange }: PictureThemeProps) {
  const { t } = useStrings()
  const label = t('kit.picture.theme')
  return (
    <PictureGroup label={label}>
      <Segmented
        label={label}
        value={value}
        options={[
          { value: 'light', label: t('kit.picture.themeLight') },
          { value: 'dark', label: t('kit.picture.themeDark') },
        ]}
        onChange={onChange}
      />
    </PictureGroup>
  )
}

/** What a title block says beside its title. */
export interface TitleTexts {
  client: string
  author: string
  date: string
}

interface PictureTitleFieldsProps {
  values: TitleTexts
  /** The client of a picture that names none itself. */
  clientFrom: string
  disabled: boolean
  /** An empty text clears the field. */
  onChange: (patch: Partial<TitleTexts>) => void
}

export function PictureTitleFields({ values, clientFrom, disabled, onChange }: PictureTitleFieldsProps) {
  const { t } = useStrings()
  const field = (name: keyof TitleTexts, label: string, empty: string) => (
    <TextKeptOnLeaving
      label={label}
      empty={empty}
      value={values[name]}
      disabled={disabled}
      onChange={(text) => onChange({ [name]: text })}
    />
  )
  return (
    <>
      {field('client', t('kit.picture.client'), t('kit.picture.clientEmpty', { name: clientFrom }))}
      {field('author', t('kit.picture.author'), t('kit.picture.authorEmpty'))}
      {field('date', t('kit.picture.date'), t('kit.picture.dateEmpty'))}
    </>
  )
}

interface TextKeptOnLeavingProps {
  label: string
  /** What holds while nothing is written. */
  empty: string
  value: string
  disabled: boolean
  onChange: (text: string) => void
}

function TextKeptOnLeaving({ label, empty, value, disabled, onChange }: TextKeptOnLeavingProps) {
  const [text, setText] = useState(value)
  const [given, setGiven] = useState(value)
  if (given !== value) {
    setGiven(value)
    setText(value)
  }
  const isNew = text.trim() !== value.trim()
  useDraft(isNew)
  const leave = () => {
    if (isNew && !leaveAsked()) onChange(text.trim())
  }
  return (
    <TextField
      label={label}
      placeholder={empty}
      value={text}
      disabled={disabled}
      onChange={setText}
      onBlur={leave}
    />
  )
}
