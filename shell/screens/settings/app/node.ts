import { reactive, watch } from 'vue'
import { Api } from '../../../core/api/index.ts'
import { type ServiceNode, Urls } from '../../../core/api/urls/index.ts'
import { time } from '../../../core/lib/time.ts'
import { kitView } from '../../../core/lib/view.ts'

/** Through which node the service is asked. */
export function useNode() {
  const nodeStatus = reactive({ serverNode: 'default' as ServiceNode })

  /** When the node is slow, the student is offered the other one, and may take it. */
  const onNodeChanged = time.debounce((chosen: ServiceNode) => {
    Api.setServiceNode(chosen)
    void Api.checkServiceNode(kitView, chosen)
  }, 20)

  watch(() => nodeStatus.serverNode, onNodeChanged)
  // An offer may be taken long after the choice that it answers, or have been made at the start. Coming from
  // abroad counts as a change too: who once went there may be back.
  watch(
    () => Urls.currentNode,
    node => {
      nodeStatus.serverNode = node === 'serverNode1' ? node : 'default'
    },
    { immediate: true },
  )

  return { nodeStatus, onNodeChanged }
}
