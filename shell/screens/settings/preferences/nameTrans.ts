import type { Standard } from '../../../core/store/index.ts'

/** The parts of a name are translated one by one, and joined by its first comma. */
export function withNameTrans(standard: Standard, getLang: (text: string) => string): Standard {
  const [comma] = /[，,]/.exec(standard.name) ?? []
  if (!comma) return standard
  const parts = standard.name.split(/[，,]/).map(part => getLang(part.trim()) || part)
  return { ...standard, nameTrans: parts.join(comma) }
}
