import { stage } from '#stage'
import { page } from './page.ts'

function screenNamed(name: string): object | undefined {
  if (name === 'Page_Exam') return page.exam
  return name === 'Page_ReadyRoom' ? page.readyRoom : stage.child(name)
}

/** Calls a method of a screen by their names; nothing happens when either is missing. */
export function agencyMethod(pageName: string, methodName: string, ...args: unknown[]): void {
  const screen = screenNamed(pageName)
  const member: unknown = screen && Reflect.get(screen, methodName)
  if (typeof member === 'function') member.apply(screen, args)
}
