// Plain JavaScript, since it also guards the installation of the packages.
import { mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'

/** Holds the number of the process whose turn it is. */
const note = 'build/turn'
/** Milliseconds after which a note was left behind, even if another process has that number by now. */
const longest = 20 * 60_000

/**
 * Does the work once no other command installs or builds in this folder.
 * @param {() => void} work
 */
export function inTurn(work) {
  let isTold = false
  while (!takeNote()) {
    // Taken at the next try only, so that two who find the same old note don't both believe that it is their turn.
    if (isLeftBehind()) rmSync(note, { force: true })
    else if (!isTold) {
      console.log('Another command is building here; waiting for it ...')
      isTold = true
    }
    Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 300)
  }
  try {
    work()
  } finally {
    rmSync(note, { force: true })
  }
}

function takeNote() {
  try {
    mkdirSync('build', { recursive: true })
    writeFileSync(note, String(process.pid), { flag: 'wx' })
    return true
  } catch (error) {
    if (error.code !== 'EEXIST') throw error
    return false
  }
}

function isLeftBehind() {
  try {
    process.kill(Number(readFileSync(note, 'utf8')), 0)
    return Date.now() - statSync(note).mtimeMs > longest
  } catch (error) {
    // No such process; the note itself may also be gone by now.
    return error.code === 'ESRCH'
  }
}
