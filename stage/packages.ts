/** Windows from packages: a thin layer over layouts and timelines. */
export { binder, binding, controllers, each, transitions } from './packages/binding.ts'
export { Component, Controller, Transition } from './packages/component.ts'
export { packages, uiRoot } from './packages/packages.ts'
export { IconLoader, PercentBar } from './packages/widgets.ts'
