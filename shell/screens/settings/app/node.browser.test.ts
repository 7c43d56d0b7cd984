/*
 * Checks that the selection and the node in force follow each other both ways: a choice reaches
 * `Api.Urls.currentNode` after the debounce, and a node set from elsewhere comes back into the
 * selection. The check of the node itself is stubbed.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { Api } from '../../../core/api/index.ts'
import { useNode } from './node.ts'

test('the chosen node is the one in force, whichever offer the student has taken', async () => {
  setActivePinia(createPinia())
  const check = vi.spyOn(Api, 'checkServiceNode').mockResolvedValue()
  // Gives the watchers an owner outside of a component, so that they can be stopped at the end.
  const screen = effectScope()
  const { nodeStatus } = screen.run(useNode) ?? expect.unreachable()
  nodeStatus.serverNode = 'serverNode1'
  await expect.poll(() => Api.Urls.currentNode).toBe('serverNode1')
  expect(check).toHaveBeenCalled()
  // As when an offer is taken that was declined before.
  Api.setServiceNode('default')
  await expect.poll(() => nodeStatus.serverNode).toBe('default')
  screen.stop()
})
