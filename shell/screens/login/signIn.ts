import { app } from '../../core/app.ts'
import { session } from '../../core/store/session.ts'
import { visitor } from '../../core/visitor.ts'
import type { Credentials } from './signInForm.ts'

/** Fails with the service's reply when it refuses; `err` 1 then asks for a registration. */
export const signIn = (fields: Credentials): Promise<void> =>
  session.login({ ...fields, ...visitor(), identity: 'S', version: app.version })
