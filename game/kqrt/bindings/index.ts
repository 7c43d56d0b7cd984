/** The classes of each package's components, under the package's name. */
export * as common from './common.ts'
export * as Loading from './Loading.ts'
export * as schulteGame from './schulteGame.ts'
export * as schulteWelcome from './schulteWelcome.ts'
