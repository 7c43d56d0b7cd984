/** How the games write a question. */

import { thousandBitSeparator } from '#common/numbers'
import type { ContestQuestion } from '../model/records.ts'

const withSigns = (text: string): string => text.replaceAll('/', '÷').replaceAll('*', '×')

/** An item without a sign of its own is added. */
const joined = (items: readonly string[]): string =>
  withSigns(
    items.map((item, k) => (k === 0 || /[/*-]/.test(item) ? '' : '+') + thousandBitSeparator(item)).join(''),
  )

export const slopeFormula = (q: string): string => `${joined(q.split(','))} = `

/** The older groups look for the second item; the others for what "#" stands for. */
export function blankFormula({ q, a }: Pick<ContestQuestion, 'q' | 'a'>, groupName: string): string {
  if (!/[BC]/.test(groupName)) return joined(q.replace('#', '(  )').split(','))
  const items = q.split(',')
  items[1] = items[1]?.includes('-') ? '-( )' : '(  )'
  return joined(items) + (a && `=${thousandBitSeparator(a)}`)
}

export const rowFormula = (q: string): string =>
  `${withSigns(q.replaceAll(',', '+').replace(/\+(?=[-*/])/g, ''))}=`

export const columnFormula = (q: string): string[] => withSigns(q).split(',')

export function fishFormula({ t, qa }: Pick<ContestQuestion, 't' | 'qa'>): string {
  const isSum = /plus|minus/.test(t)
  const items = qa.map((item, k) => {
    const text = thousandBitSeparator(item)
    if (!isSum) return text.replace('/', '÷').replace('*', '×')
    return k === 0 || text.includes('-') ? text : `+${text}`
  })
  return `${items.join('')}=`
}
