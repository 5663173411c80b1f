/*
 * Keeps labels as annotated git tags: the tag name is a slug or a scoped name, and the message
 * holds the words as given. Both ways of labelling look for a taken name first and then write
 * through annotate, while allTags reads tags of either kind back.
 */
import type { LabelOutcome, Tag, TagOutcome } from '#bridge/channels/history.ts'
import { isSpacedLabel, labelSlug } from '#shared/files/labelSlug.ts'

import { pathRefused } from '../files/safePath.ts'
import { UNIT } from './commitLog.ts'
import { identityArgs } from './commits.ts'
import { isSha } from './paths.ts'
import { isRepository } from './repositoryFiles.ts'
import { git, gitSaysYes } from './runGit.ts'

/** All tags, the oldest first. */
export async function allTags(root: string): Promise<readonly Tag[]> {
  if (!(await isRepository(root))) return []
  const fields = ['%(refname:short)', '%(objectname)', '%(*objectname)', '%(contents:subject)']
  const listing = ['for-each-ref', 'refs/tags', '--sort=creatordate', `--format=${fields.join(UNIT)}`]
  return (await git(root, listing))
    .split('\n')
    .filter(Boolean)
    .map((line) => {
      // A lightweight tag has no peeled object, so its third field is empty and its own object is
      // the commit. Its subject would be that of the commit, so the message is left empty. The
      // rest is joined again in case a subject holds the separator.
      const [name = '', object = '', commit = '', ...subject] = line.split(UNIT)
      const isAnnotated = commit !== ''
      return {
        name,
        sha: isAnnotated ? commit : object,
        message: isAnnotated ? subject.join(UNIT).trim() : '',
      }
    })
}

/** Labels a commit for the whole folder. */
export async function label(root: string, sha: string, name: string): Promise<LabelOutcome> {
  const slug = labelSlug(name)
  if (slug === '' || !(await isRepository(root))) return 'unnamed'

  // For the slug plan, the tag f-1a/plan counts as taken.
  const isTaken = (tag: Tag) => isSpacedLabel(tag.name) && tag.name.split('/')[1] === slug
  if ((await hasTag(root, slug)) || (await allTags(root)).some(isTaken)) return 'exists'
  await annotate(root, sha, slug, name.trim())
  return 'done'
}

/** Labels a commit for one scope. */
export async function tagCommit(
  root: string,
  sha: string,
  name: string,
  message: string,
): Promise<TagOutcome> {
  if (!isSha(sha) || !isSpacedLabel(name) || !(await isRepository(root))) throw pathRefused()

  await git(root, ['check-ref-format', `refs/tags/${name}`])
  // Unlike in label, the whole name is compared, so two scopes can both have a plan.
  if (await hasTag(root, name)) return 'exists'
  await annotate(root, sha, name, message)
  return 'done'
}

/**
 * The full ref keeps a branch of the same name from counting as a tag.
 */
const hasTag = (root: string, name: string) =>
  gitSaysYes(root, ['rev-parse', '--verify', '--quiet', `refs/tags/${name}`])

async function annotate(root: string, sha: string, name: string, message: string) {
  // Otherwise a name that begins with "#" would be taken for a comment and dropped.
  const said = ['tag', '-a', '--cleanup=whitespace', '-m', message]
  // Without a force option git refuses a name that was taken since the check, so no tag is
  // overwritten.
  await git(root, [...(await identityArgs(root)), ...said, '--', name, sha])
}
