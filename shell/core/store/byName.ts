import * as stores from './index.ts'
import { checkUpdate, homeworkLoads, loadList } from './loads.ts'
import { session } from './session.ts'

const modules = {
  app: stores.useApp,
  user: stores.useUser,
  userUses: stores.useUserUses,
  homework: stores.useHomework,
  pk: stores.usePk,
  game: stores.useGame,
  verifyQuestions: stores.useVerifyQuestions,
  userPractice: stores.useUserPractice,
  generalQuestions: stores.useGeneralQuestions,
}

type Module = keyof typeof modules
type Member = `${Module}/${string}`
type State = { [Name in Module]: ReturnType<(typeof modules)[Name]>['$state'] }

/** What asks the service lies apart from the state, which the HTTP core itself reads. */
const actions: Partial<Record<Module, object>> = {
  app: { checkUpdate },
  user: session,
  homework: homeworkLoads,
  pk: homeworkLoads,
  userPractice: { loadList },
}

/** A getter can't share its name with a field of the state inside a module. */
const getterNames: Readonly<Record<string, Member>> = { 'homework/questions': 'homework/answeredQuestions' }

function find(type: string, ownerOf: (module: Module) => object | undefined): unknown {
  const [module, name] = type.split('/')
  return Object.hasOwn(modules, module) ? Reflect.get(ownerOf(module as Module) ?? {}, name) : undefined
}

const inStore = (type: string) => find(type, module => modules[module]())

function run(type: Member, operation: unknown, payload: unknown): unknown {
  if (typeof operation !== 'function') throw new Error(`The store has no "${type}"`)
  return operation(payload)
}

/** The whole store by names such as "user/set", for code outside of this bundle; screens use the modules themselves. */
export const store = {
  commit: (type: Member, payload?: unknown): void => void run(type, inStore(type), payload),

  dispatch: async (type: Member, payload?: unknown): Promise<unknown> =>
    run(
      type,
      find(type, module => actions[module]),
      payload,
    ),

  getters: new Proxy<Readonly<Record<string, unknown>>>(
    {},
    { get: (_, type) => inStore(getterNames[String(type)] ?? String(type)) },
  ),

  get state(): State {
    return Object.fromEntries(Object.entries(modules).map(([name, use]) => [name, use().$state])) as State
  },
}
