// What the oldest browsers lack of the language's library. Every page runs this before its own code.
import 'core-js/modules/es.array.at.js'
import 'core-js/modules/es.array.find-last.js'
import 'core-js/modules/es.array.find-last-index.js'
import 'core-js/modules/es.array.to-reversed.js'
import 'core-js/modules/es.array.to-sorted.js'
import 'core-js/modules/es.array.to-spliced.js'
import 'core-js/modules/es.array.with.js'
import 'core-js/modules/es.object.has-own.js'
import 'core-js/modules/es.string.at-alternative.js'

// The pages clone nothing but plain records; the whole algorithm would weigh more than all of the above.
globalThis.structuredClone ??= value => (value === undefined ? value : JSON.parse(JSON.stringify(value)))
