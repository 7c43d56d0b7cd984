import { h } from 'vue'
import { type ServiceNode, Urls } from '../endpoints.ts'
import { confirmBox } from '../lib/dialogs.ts'
import { log } from '../lib/log.ts'
import { Common } from './account.ts'

const offerAgainAfter = 10000
const regions: Record<ServiceNode, string> = { default: '中国境内', serverNode1: '中国境外' }

/** The next request goes to this node; the contest page reads it when it opens. */
export function setServiceNode(node: string): void {
  localStorage.setItem('serverNode', node)
  Urls.currentNode = node
}

const answers = (node: ServiceNode): Promise<boolean> =>
  Common.commonGet(Urls.nodeProbe(node)).then(
    () => true,
    () => false,
  )

/**
 * Keeps the node when it answers; else offers the other one, should that answer, and again after each refusal.
 * `accepted` hears of the node that the user has taken.
 */
export async function checkServiceNode(node: string, accepted?: (node: ServiceNode) => void): Promise<void> {
  const current: ServiceNode = node === 'serverNode1' ? 'serverNode1' : 'default'
  const other: ServiceNode = current === 'default' ? 'serverNode1' : 'default'
  if (await answers(current)) return setServiceNode(node)
  if (!(await answers(other))) return
  log.warn('[Api checkServiceNode] slow node:', current)
  if (await confirmBox('提示', offer(regions[current], regions[other]))) {
    setServiceNode(other)
    accepted?.(other)
  } else {
    setTimeout(checkServiceNode, offerAgainAfter, node)
  }
}

function offer(slow: string, offered: string) {
  const stressed = (text: string) => h('span', { style: 'color: var(--el-color-danger)' }, text)
  return h('span', [
    '当前',
    stressed(`${slow}网络服务较慢`),
    '可能会影响页面加载速度，',
    stressed(`是否切换到${offered}网络节点`),
    '以获得更好的体验',
  ])
}
