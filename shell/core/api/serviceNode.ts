import { h } from 'vue'
import { getLang } from '#common/lang/index'
import { log } from '#common/log'
import { persistentData } from '#common/storage'
import type { View } from '../lib/view.ts'
import { useUser, useUserUses } from '../store/index.ts'
import { Common } from './account.ts'
import { type ServiceNode, Urls } from './urls/index.ts'

const offerAgainAfter = 10000
const regions: Record<ServiceNode, string> = { default: '中国境内', serverNode1: '中国境外' }

/** The next request goes to this node; the contest page reads it when it opens. */
export function setServiceNode(node: string): void {
  persistentData.set('serverNode', node)
  Urls.currentNode = node
}

const answers = (node: ServiceNode): Promise<boolean> =>
  Common.commonGet(Urls.nodeProbe(node)).then(
    () => true,
    () => false,
  )

/**
 * Keeps the node when it answers; else offers the other one, should that answer, and again after each refusal.
 * `accepted` hears of the node that the user has taken. A node chosen in the meantime is left alone.
 * Nobody is asked in the middle of a game: the offer waits for its end.
 */
export async function checkServiceNode(
  view: View,
  node: string,
  accepted?: (node: ServiceNode) => void,
): Promise<void> {
  const current: ServiceNode = node === 'serverNode1' ? 'serverNode1' : 'default'
  const other: ServiceNode = current === 'default' ? 'serverNode1' : 'default'
  const before = Urls.currentNode
  const isOutdated = () => Urls.currentNode !== before
  const askLater = (hearer?: typeof accepted) =>
    setTimeout(() => isOutdated() || checkServiceNode(view, node, hearer), offerAgainAfter)

  const isUp = await answers(current)
  if (isUp && !isOutdated()) setServiceNode(node)
  if (isUp || !(await answers(other)) || isOutdated()) return
  log.warn('[Api checkServiceNode] slow node:', current)
  if (useUser().antiAddictionStopped) askLater(accepted)
  else if (await view.$confirm(offer(regions[current], regions[other]))) {
    setServiceNode(other)
    accepted?.(other)
  } else {
    askLater()
  }
}

function offer(slow: string, offered: string) {
  const language = useUserUses().getLangType
  const plain = (text: string) => getLang(language, text)
  const stressed = (text: string) => h('span', { style: 'color: var(--el-color-danger)' }, plain(text))
  return h('span', [
    plain('当前'),
    stressed(`${slow}网络服务较慢`),
    plain('可能会影响页面加载速度，'),
    stressed(`是否切换到${offered}网络节点`),
    plain('以获得更好的体验'),
  ])
}
