/**
 * Describes a complaint and names the first field still empty, in the order title, content,
 * mobile, realname; undefined means that none is.
 */
export interface Complaint {
  title: string
  content: string
  mobile: string
  realname: string
}

export const emptyComplaint = (): Complaint => ({ title: '', content: '', mobile: '', realname: '' })

/** What the student still has to write. */
export function missingIn({ title, content, mobile, realname }: Complaint): string | undefined {
  if (!title) return '请填写标题'
  if (!content) return '请填写内容'
  if (!mobile) return '请填写联系人电话'
  return realname ? undefined : '请填写联系人'
}
