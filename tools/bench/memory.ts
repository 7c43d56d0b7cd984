import type { CDPSession } from 'playwright'

/** Where the scripts of the page's first frame run. */
export async function frameContext(session: CDPSession): Promise<number> {
  const { frameTree } = await session.send('Page.getFrameTree')
  const contexts = new Map<string, number>()
  session.on('Runtime.executionContextCreated', ({ context: { id, auxData } }) => {
    if (auxData?.isDefault) contexts.set(auxData.frameId, id)
  })
  await session.send('Runtime.enable')
  await session.send('Runtime.disable')
  const context = contexts.get(frameTree.childFrames?.[0].frame.id ?? '')
  if (!context) throw new Error('The page has no frame')
  return context
}

/** All objects that a page still holds; memory in bytes would rise and fall with the browser's own needs. */
export async function countObjects(session: CDPSession, contextId?: number): Promise<number> {
  // The browser keeps the last thousand log lines with all that they name.
  await session.send('Runtime.discardConsoleEntries')
  const { result } = await session.send('Runtime.evaluate', { expression: 'Object.prototype', contextId })
  const { objects } = await session.send('Runtime.queryObjects', { prototypeObjectId: result.objectId ?? '' })
  const { result: count } = await session.send('Runtime.callFunctionOn', {
    objectId: objects.objectId,
    functionDeclaration: 'function () { return this.length }',
  })
  await session.send('Runtime.releaseObject', { objectId: objects.objectId ?? '' })
  return Number(count.value)
}
