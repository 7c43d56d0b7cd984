import { screenSize } from '#common/wire/questions'
import { getLang } from '../../lang.ts'
import type { TemplateSetting } from '../../model/contract.ts'
import { kindOf } from '../../model/kinds.ts'

/** What a question is called, and which of how many it is: "2/5". */
export type Title = readonly [name: string, count: string]

const nameOf = (group: string): string => getLang(kindOf(group)?.notice.name ?? '')

const isCopy = (setting: TemplateSetting): boolean => setting.originTemplateIndex !== undefined

/** The titles of all questions. Neighbours of one kind are counted together, and questions asked again by themselves. */
export function templateInfos(settings: readonly TemplateSetting[]): Title[] {
  const titles: Title[] = []
  const copies = settings.filter(isCopy).length
  let copy = 0
  while (titles.length < settings.length) {
    const start = titles.length
    const first = settings[start]
    if (isCopy(first)) {
      titles.push([getLang('错题重做'), `${++copy}/${copies}`])
      continue
    }
    const rest = settings.slice(start)
    const other = rest.findIndex(setting => setting.group !== first.group || isCopy(setting))
    const length = other < 0 ? rest.length : other
    const size = screenSize(first)
    const screens = Math.max(1, Math.floor(length / size))
    for (let i = 0; i < length; i++) {
      titles.push([nameOf(first.group), `${Math.min(screens, Math.floor(i / size) + 1)}/${screens}`])
    }
  }
  return titles
}

/** A chapter's name goes before the title; one of blanks only sets it off. */
export function titleText(title: Title | undefined, chapterName: string): string {
  if (!title?.[0]) return chapterName || getLang('题目信息')
  const prefix = chapterName.trim() ? `${chapterName}_` : chapterName
  return `${prefix}${title[0]}(${title[1]})`
}
