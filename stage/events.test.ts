/*
 * Checks what a dispatcher promises about arguments, replacement, order and changes made while it
 * runs. Each test takes a fresh dispatcher from `listening`, registers handlers that write to one
 * shared log, sends events and compares the log, whose order is the order of the calls.
 */
import { expect, test } from 'vitest'
import { Dispatcher } from './events.ts'

/** A dispatcher whose handlers write down their name and what they were given. */
function listening() {
  const dispatcher = new Dispatcher()
  const log: string[] = []
  const owner = {
    log,
    // Reaches the log through `this`, so it only works when the dispatcher calls it on its owner.
    note(...given: unknown[]) {
      this.log.push(given.join(' '))
    },
  }
  const say = (name: string) => () => log.push(name)
  return { dispatcher, log, owner, say }
}

test('bound arguments come first, then the payload unless it is empty; `this` is the owner', () => {
  const { dispatcher, log, owner } = listening()
  dispatcher.on('go', owner, owner.note, [1, 2])
  // Zero is falsy but still a payload; only null and undefined are left out.
  dispatcher.event('go', 0)
  dispatcher.event('go', null)
  dispatcher.event('go')
  expect(log).toEqual(['1 2 0', '1 2', '1 2'])
})

test('registering again replaces the earlier registration and goes to the end', () => {
  const { dispatcher, log, owner, say } = listening()
  dispatcher.on('go', owner, owner.note, ['first'])
  dispatcher.on('go', owner, say('second'))
  dispatcher.on('go', owner, owner.note, ['again'])
  // The copy shares the log but is another object, and owners are compared by identity, so this
  // adds a registration instead of replacing one.
  dispatcher.on('go', { ...owner }, owner.note, ['of another owner'])
  dispatcher.event('go')
  expect(log).toEqual(['second', 'again', 'of another owner'])
})

test('during a dispatch a removed handler is skipped and an added one waits for the next', () => {
  const { dispatcher, log, owner, say } = listening()
  const late = say('late')
  const gone = say('gone')
  dispatcher.once('go', owner, () => {
    dispatcher.off('go', owner, gone)
    dispatcher.on('go', owner, late)
  })
  dispatcher.on('go', owner, gone)
  // The event runs before `log.length` is read, so the 0 shows that neither `gone` nor `late` ran
  // in this dispatch.
  expect([dispatcher.event('go'), log.length]).toEqual([true, 0])
  dispatcher.event('go')
  dispatcher.offAll('go')
  expect([dispatcher.event('go'), ...log]).toEqual([false, 'late'])
})

test('a handler that runs once may ask for its next run while it runs', () => {
  const { dispatcher, log, owner } = listening()
  const again = () => {
    log.push('run')
    // This registration goes into a new list that the running dispatch doesn't see, so each event
    // gives one run and not an endless loop.
    dispatcher.once('go', owner, again)
  }
  dispatcher.once('go', owner, again)
  dispatcher.event('go')
  dispatcher.event('go')
  expect(log).toEqual(['run', 'run'])
})
