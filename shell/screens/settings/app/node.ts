import { reactive, watch } from 'vue'
import { persistentData } from '#common/storage'
import { Api } from '../../../core/api/index.ts'
import type { ServiceNode } from '../../../core/api/urls/index.ts'
import { Lib } from '../../../core/lib/index.ts'
import { kitView } from '../../../core/lib/view.ts'

/** Through which node the service is asked. */
export function useNode() {
  const nodeStatus = reactive({ serverNode: 'default' as ServiceNode })

  /** When the node is slow, the student is offered the other one, and may take it. */
  const onNodeChanged = Lib.time.debounce((chosen: ServiceNode) => {
    Api.setServiceNode(chosen)
    void Api.checkServiceNode(kitView, chosen, accepted => {
      nodeStatus.serverNode = accepted
    })
  }, 20)

  watch(() => nodeStatus.serverNode, onNodeChanged)
  // Counts as a change: who once went abroad may be back.
  if (persistentData.get('serverNode') === 'serverNode1') nodeStatus.serverNode = 'serverNode1'

  return { nodeStatus, onNodeChanged }
}
