/*
 * Opens the entry named by the address's `open` key, or shows the list if there is no key or no
 * such entry.
 */
import { findEntry } from './catalogue.ts'
import { Bench } from './frame/Bench.ts'
import { list } from './frame/list.ts'

const id = new URLSearchParams(location.search).get('open')
const entry = id ? findEntry(id) : undefined

if (id && entry) {
  const bench = new Bench(id, entry.title)
  // The tour waits for this mark.
  const { dataset } = document.documentElement
  try {
    await entry.open(bench)
    dataset.state = 'open'
  } catch (failure) {
    // Set before the rethrow, which leaves the failure visible in the console too.
    dataset.state = 'failed'
    bench.note(`Failed: ${failure instanceof Error ? failure.message : JSON.stringify(failure)}`)
    throw failure
  }
} else {
  document.body.append(list())
}
