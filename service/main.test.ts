/*
 * Starts the real service in this process on a free port and talks to it over HTTP and WebSocket.
 * One instance, its memory and one hand-driven clock serve the whole run, so accounts, rooms and
 * faults keep what an earlier test did to them. Calls go through small helpers that sign in for a
 * token and then pass it on; room tests open sockets that record what they hear and wait for
 * events before going on. A test that changes something lasting needs its own telephone number or
 * account, or has to undo the change.
 */
import { once } from 'node:events'
import { request } from 'node:http'
import { json } from 'node:stream/consumers'
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import { WebSocket } from 'ws'
import { ManualClock } from './clock.ts'
import { type Service, startService } from './main.ts'

/**
 * Sent as an origin header only; nothing is fetched from it.
 */
const page = 'http://localhost:8169'
/**
 * Time stands still until a test advances it, which is why expectations can compare with
 * `clock.now()` exactly.
 */
const clock = new ManualClock()
let service: Service
let base: string

// The port is known only after the start, so `base` is set here. The password holds a percent
// sign, a space and Chinese characters, so decoding it once too often or too seldom makes the
// login fail.
beforeAll(async () => {
  service = await startService({ port: 0, pageOrigins: [page], demoPassword: '100% 密码', clock })
  base = `http://127.0.0.1:${service.port}/`
  clock.advance(0)
})
afterAll(() => service.close())

/** What a reply holds fits wherever a test puts it; the expectations look closer. */
type Reply = Record<string, never> & { err: number; msg: string; payload: Record<string, never> }

/**
 * Encodes each value once and reads the answer as JSON whatever its status, so an answer in the
 * form of a script rejects.
 */
async function get(path: string, fields: Record<string, string | number> = {}, headers = {}): Promise<Reply> {
  const query = new URLSearchParams(Object.entries(fields).map(([name, value]) => [name, String(value)]))
  return (await fetch(`${base}${path}?${query}`, { headers })).json()
}

async function post(path: string, fields: Record<string, string>): Promise<Reply> {
  return (await fetch(base + path, { method: 'POST', body: new URLSearchParams(fields) })).json()
}

/**
 * Works only while the account still has the common password; "newbie" leaves its test with
 * another one.
 */
async function signIn(name: string): Promise<string> {
  return (await get('login', { name, password: '100% 密码' })).token
}

/** The code that the last text message to this number carried. */
async function codeFor(mobile: string): Promise<string> {
  // Takes the first match. Each number in these tests is sent one message only, so the order of
  // the list does not matter here; a number without a message gives ''.
  const { codes } = await get('demo/state')
  return (codes as { mobile: string; code: string }[]).find(sent => sent.mobile === mobile)?.code ?? ''
}

describe('conventions', () => {
  it('answers a call with a callback, whose values are encoded twice', async () => {
    // A space becomes %20 and then %2520. Parsing the query undoes one layer, the second is undone
    // for calls with a callback, while `get` signs in with the same password encoded once.
    const twice = (text: string) => encodeURIComponent(encodeURIComponent(text))
    const call = `login?name=demo&password=${twice('100% 密码')}&jsoncallback=`
    const answer = await fetch(`${base}${call}cb_1.done`)
    expect(answer.headers.get('content-type')).toBe('application/javascript; charset=utf-8')
    expect(await answer.text()).toMatch(/^cb_1\.done\(\{"err":0,.*"token":"[0-9a-f]{32}"\}\);$/)
    // A name with parentheses is not taken as a callback: the answer is plain JSON, yet the
    // password was still decoded twice, or the login would fail.
    expect(await (await fetch(`${base}${call}alert(1)//`)).json()).toMatchObject({ err: 0 })
  })

  it('says -1 only for a missing or unknown token, always with status 200', async () => {
    const token = await signIn('demo')
    // One token is missing, the other has the length of a real one but was never given out.
    for (const stale of ['', 'x'.repeat(32)]) expect((await get('check', { token: stale })).err).toBe(-1)
    expect(await get('check', {}, { token })).toMatchObject({ err: 0, token })
    // The service has to listen on IPv4 and IPv6 alike. The stale token does no harm here, as this
    // call needs none.
    for (const node of ['127.0.0.1', 'localhost', '[::1]']) {
      const answer = await fetch(`http://${node}:${service.port}/brisol/config/?token=stale`)
      expect([answer.status, (await answer.json()).err]).toEqual([200, 0])
    }
    const unknown = await fetch(`${base}no/such/call`)
    expect([unknown.status, (await unknown.json()).err]).toEqual([200, 404])
  })

  it('names its files by the address that a proxy has been called under', async () => {
    const token = await signIn('demo')
    const headers = { host: 'api.localhost:8443', 'x-forwarded-proto': 'https', token }
    // `once` gives the event's arguments as an array, and rejects if the request fails instead of
    // waiting for ever.
    const [answer] = await once(
      request(`${base}norvel/student/school/listAll`, { headers }).end(),
      'response',
    )
    const { payload } = (await json(answer)) as Reply
    expect(payload.studentLogoUrl).toBe('https://api.localhost:8443/avatar/robot/avatar_2.png')
  })

  it('lets only the known pages read answers, and no foreign page near the control calls', async () => {
    // Node's fetch sends the origin it is given and does not withhold the answer, so header and
    // body can both be looked at.
    const allowed = async (origin: string, path = 'brisol/config/') => {
      const answer = await fetch(base + path, { headers: { origin } })
      return [answer.headers.get('access-control-allow-origin'), (await answer.json()).err]
    }
    expect(await allowed(page)).toEqual([page, 0])
    // This origin, ending in 81690, begins with the known one, so comparing beginnings would let
    // it in. The call itself is still answered, only without the header.
    expect(await allowed(`${page}0`)).toEqual([null, 0])
    expect(await allowed('http://evil.example', 'demo/state')).toEqual([null, 2])
    expect((await get('demo/state', { jsoncallback: 'steal' }).catch(() => ({ err: 'script' }))).err).toBe(
      'script',
    )
  })

  it.each([
    ['a record of no known kind', 'tvabacus/level_questions', { type: '__proto__', qcount: '1' }],
    ['a body of 2 MB', 'commons/set_shared_val', { key: 'a', val: 'x'.repeat(2e6) }],
    ["another's id", 'vorpex/class/getStudentClass', { userId: '2002' }],
    ['a profile out of shape', 'base/upd_user', { sex: 'X', realname: 'Eve' }],
  ])('refuses %s with a reason and changes nothing', async (_, path, fields) => {
    const token = await signIn('demo')
    const answer = await post(path, { ...fields, token })
    expect(answer.err).toBeGreaterThan(0)
    expect(answer.msg).not.toBe('')
    // The last row sends a valid name beside an invalid sex. The name must stay as it was, so a
    // profile is checked as a whole before any of it is stored.
    expect((await get('getauth', { token })).ssoAuth).toMatchObject({ userId: 2001, realname: '林小满' })
  })
})

describe('accounts', () => {
  it('registers a new telephone: code, one-time code, profile', async () => {
    const mobile = '10099990001'
    await post('commons/send_mobile_code', { mobile, type: 'register-login' })
    const mobileCode = await codeFor(mobile)
    // One digit more makes the code wrong for certain. The failed try does not use the code up,
    // since the next call succeeds with it.
    expect(await get('login', { name: mobile, mobileCode: `${mobileCode}1` })).toMatchObject({ err: 2 })
    // Here err 1 is no failure: the number is proven but has no account yet, and the six-digit
    // code in the answer is what the registration has to present.
    const { err, code } = await get('login', { name: mobile, mobileCode })
    expect([err, code]).toEqual([1, expect.stringMatching(/^\d{6}$/)])

    const regParams = JSON.stringify({ realname: '新同学', sex: 'F' })
    const { token } = await get('login', {
      name: mobile,
      mobileCode: code,
      type: 'register-login',
      regParams,
    })
    expect((await get('getauth', { token })).ssoAuth).toMatchObject({ realname: '新同学', verify: 0, mobile })
    expect(await get('commons/get_shared_val', { key: 'user-level-id', token })).toMatchObject({ val: '1' })
    // The registration has spent the one-time code, so it cannot sign in a second time.
    expect(await get('login', { name: mobile, mobileCode: code })).toMatchObject({ err: 2 })
  })

  it('ties a telephone to an account whose password is known', async () => {
    const mobile = '10099990002'
    await post('commons/send_mobile_code', { mobile, type: 'register-login' })
    const { code } = await get('login', { name: mobile, mobileCode: await codeFor(mobile) })
    // A name and password in `regParams` lead to an existing account, where a profile would make a
    // new one. The wrong password must leave the code usable, because the second call sends the
    // same one.
    const tie = (password: string) =>
      get('login', {
        name: mobile,
        mobileCode: code,
        regParams: JSON.stringify({ name: 'phone2', password, code }),
      })
    expect(await tie('wrong')).toMatchObject({ err: 2, msg: '帐号或密码错误' })
    const { token } = await tie('100% 密码')
    // 2006 is the account that was there before, so no second one has been made for the telephone.
    expect((await get('getauth', { token })).ssoAuth).toMatchObject({ userId: 2006, mobile, verify: 0 })
  })

  it('completes a profile, changes a password and ends a session', async () => {
    const token = await signIn('newbie')
    await post('base/upd_user', { token, realname: '小新', birthday: '2016-02-03' })
    expect((await get('getauth', { token })).ssoAuth).toMatchObject({ realname: '小新', verify: 0 })
    const change = (oldPassword: string) =>
      post('base/reset_password', { token, oldPassword, newPassword: 'b' })
    expect((await change('a')).err).toBe(2)
    expect((await change('100% 密码')).err).toBe(0)
    await get('exit', { token })
    expect((await get('check', { token })).err).toBe(-1)
    expect((await get('login', { name: 'newbie', password: 'b' })).err).toBe(0)
  })

  it('takes a portrait, reduces it and refuses what is no picture', async () => {
    const token = await signIn('demo')
    const upload = async (content: BlobPart): Promise<Reply> => {
      const body = new FormData()
      // The file name points out of its folder, and the upload has to succeed regardless of it.
      body.append('avatar', new Blob([content]), '../me.png')
      body.append('token', token)
      return (await fetch(`${base}upload/avatar`, { method: 'POST', body })).json()
    }
    const { default: sharp } = await import('sharp')
    const blank = { width: 400, height: 300, channels: 3, background: 'red' } as const
    const { min } = await upload(new Uint8Array(await sharp({ create: blank }).png().toBuffer()))
    const picture = await (await fetch(min)).arrayBuffer()
    // A PNG of 400 by 300 has become a square JPEG of 250 by 250, so format, size and proportions
    // have all changed.
    expect(await sharp(picture).metadata()).toMatchObject({ format: 'jpeg', width: 250, height: 250 })
    // Sharp can read SVG, so leaving the decision to its decoder would not be enough to refuse
    // this one.
    expect((await upload('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')).err).toBe(2)
  })
})

/** A classroom page's connection to its room. */
async function connect(name: string, roomId: number, role = 'student') {
  const token = await signIn(name)
  const { userId } = (await get('getauth', { token })).ssoAuth
  const query = new URLSearchParams({ userId, role, roomId: String(roomId), token })
  const socket = new WebSocket(`ws://localhost:${service.port}/vorpex/web/socket/msg?${query}`)
  const heard: Record<string, unknown>[] = []
  // Frames that are no JSON object are passed over, as parsing them would throw inside the
  // listener. The listeners are attached before the wait for the opening, so that the first
  // messages and an early close are not missed.
  socket.on('message', data => String(data).startsWith('{') && heard.push(JSON.parse(String(data))))
  const closed = new Promise<[number, string]>(resolve => {
    socket.on('close', (code, reason) => resolve([code, String(reason)]))
  })
  // A refusal during the handshake arrives as an error whose message holds the status, and rejects
  // here. Once open, the error listener stays on without effect, but without it a later error
  // would be thrown.
  await new Promise<void>((resolve, reject) => {
    socket.on('open', () => resolve())
    socket.on('error', reject)
  })
  // Searches everything heard since the connection opened, so an event that came before the call
  // satisfies it at once.
  const hear = (event: string) =>
    expect.poll(() => heard.find(other => other.event === event), { interval: 5 }).toBeDefined()
  // The fields come last and may replace `userId`, which is how a test speaks in somebody else's
  // name.
  const send = (event: string, fields: object) => socket.send(JSON.stringify({ userId, event, ...fields }))
  const detail = async () => (await get('vorpex/pkRoom/getPkRoomDetail', { id: roomId, token })).payload
  return { socket, heard, hear, closed, send, detail, token }
}

describe('rooms', () => {
  it('gets a student ready, starts and books an answer once', async () => {
    const { heard, hear, send, detail, socket } = await connect('demo', 1002)
    await hear('SERVER_PLAYER_ENTRY_ROOM')
    send('PLAYER_READY', { msgNo: '7', round: 1, roomId: 1002 })
    await hear('SERVER_PLAYER_READY')
    // The sender's reply has to come before the news to the room, and nothing may follow the two.
    expect(heard.slice(-2)).toMatchObject([
      { event: 'PLAYER_READY_RESP', msgNo: '7', success: true },
      { event: 'SERVER_PLAYER_READY', data: 2001, times: clock.now() },
    ])
    // At the normal pace classmates need 5000 to gather, and the start follows 1000 after
    // everybody is ready: 6000 together.
    clock.advance(6000)
    await hear('SERVER_START_ROUND')

    const { pkRoundId, pkRoundStatus, gameSettings, questions } = await detail()
    expect(pkRoundStatus).toBe('RUNNING')
    // Settings, questions and results are JSON texts inside the JSON answer, so they need parsing
    // once more.
    expect(JSON.parse(gameSettings)).toMatchObject({ lifeCount: 5, timeLimitMode: false })
    expect(JSON.parse(questions)[0]).toMatchObject({ templates: { group: 'watch', showAgainTime: 1 } })
    const answer = { pkRoundId, a: 'T', i: 0, u: '12', t: clock.now(), hp: 5 }
    send('SAVE_ANSWER', { msgNo: '8', ...answer })
    send('SAVE_ANSWER', { msgNo: '9', ...answer })
    send('SAVE_ANSWER', { msgNo: '10', ...answer, pkRoundId: 0 })
    // The socket keeps the order of messages, so waiting for the answer to number 10 gives 8 and 9
    // time to be dealt with. Round 0 is not the running one, hence the refusal.
    await expect.poll(() => heard.find(({ msgNo }) => msgNo === '10')).toMatchObject({ success: false })
    const [me] = (await detail()).pkRoundPlayerVOList as { results: string }[]
    // The answer was sent twice but counts once: one question, one right, 10 points.
    expect(me).toMatchObject({ uuserId: 2001, qtotal: 1, qright: 1, score: 10 })
    expect(JSON.parse(me.results)).toMatchObject([{ i: 0, a: 'T', u: '12' }])
    socket.close()
  })

  it('gives the place to the newer connection, and closes quietly on who is no member', async () => {
    const older = await connect('demo', 1001)
    const newer = await connect('demo', 1001)
    await older.closed
    // The notice must be the last message before the close, so the older page learns why it was
    // cut off.
    expect(older.heard.at(-1)).toMatchObject({ event: 'SERVER_CONNECTION_IS_OCCUPIED' })
    // Cuts the line without a closing handshake, as a lost network does.
    newer.socket.terminate()
    const third = await connect('demo', 1001)
    expect(newer.heard.some(({ event }) => event === 'SERVER_CONNECTION_IS_OCCUPIED')).toBe(false)
    third.socket.close()

    // This connection does open and is then closed with a code and a reason, unlike a wrong role,
    // which fails in the handshake.
    expect(await (await connect('empty', 1001)).closed).toEqual([4001, '该玩家不在房间'])
  })

  it('lives on when somebody whom it turns away sends a broken frame', async () => {
    const query = new URLSearchParams({ userId: '2007', roomId: '1001', token: await signIn('empty') })
    const socket = new WebSocket(`ws://localhost:${service.port}/vorpex/web/socket/msg?${query}`)
    // Writes past the WebSocket library: 0xff sets the reserved bits and an undefined opcode, so
    // the receiving side meets a protocol error. With no listener for it, that error would end the
    // process, which the last call would notice.
    socket.on('upgrade', response => response.socket.write(Buffer.from([0xff, 0xff])))
    await new Promise(resolve => socket.on('close', resolve))
    expect((await get('brisol/config/')).err).toBe(0)
  })

  it("refuses other people's places and requests, and survives noise", async () => {
    await expect(connect('demo', 1001, 'teacher')).rejects.toThrow('403')
    const { send, socket, heard } = await connect('demo', 1001)
    // Plain text, broken JSON, JSON that is no message, and an event name that every object
    // inherits: none may get a reply or end the connection.
    for (const noise of ['PING', '{', '[]', 'null', '{"event":"toString"}']) socket.send(noise)
    send('CREATE_ROUND', { msgNo: '1', roomId: 1001 })
    send('PLAYER_READY', { msgNo: '2', userId: 2002, round: 1 })
    // Keeps only replies to numbered requests; the list must match in length too, so the noise has
    // added none.
    await expect
      .poll(() => heard.filter(({ msgNo }) => msgNo))
      .toMatchObject([
        { event: 'CREATE_ROUND_RESP', success: false },
        { event: 'PLAYER_READY_RESP', success: false, msg: '没有权限' },
      ])
    socket.close()
  })

  it('lets the teacher set the sounds and end a round, which is over when the pages hear of it', async () => {
    const teacher = await connect('teacher', 1021, 'teacher')
    const student = await connect('demo2', 1021)
    teacher.send('CREATE_ROUND', { msgNo: '1', roomId: 1021 })
    await student.hear('SERVER_ROUND_HAS_CREATED')
    // Only the student's part is sent, and the teacher's part must still be there afterwards.
    teacher.send('MUSIC_SETTING', { msgNo: '2', musicSettings: { student: { mute: true } } })
    await student.hear('SERVER_MUSIC_SETTING')
    const { pkRound, musicSettings } = await student.detail()
    expect(JSON.parse(musicSettings)).toMatchObject({ teacher: { effects: true }, student: { mute: true } })
    teacher.send('DESTORY_ROUND', { msgNo: '3', round: pkRound })
    await student.hear('SERVER_ROUND_CLOSED')
    // Asked once, without polling: the status has to be set before the news goes out, since pages
    // fetch the room as soon as they hear it.
    expect((await student.detail()).pkRoundStatus).toBe('DESTORY')
    // The reply bears another event's name, so `msgNo` is what ties it to its request.
    expect(teacher.heard.find(({ msgNo }) => msgNo === '3')).toMatchObject({ event: 'START_ROUND_RESP' })
    for (const { socket } of [teacher, student]) socket.close()
  })
})

it('speaks each item in its place, under every host, whole or in part', async () => {
  const { data } = await post('tvabacus/online_tts', { text_put: '12,-5,305', ver: '2.0', notUnit: 'F' })
  const clips = String(data).split('|')
  expect(clips).toHaveLength(3)
  // The address was made for the host that was called; the same clip must be found under the other
  // name, and with a query behind it.
  const clip = clips[1].replace('127.0.0.1', 'localhost')
  const answer = await fetch(`${clip}?v=1`, { headers: { range: 'bytes=0-3', origin: page } })
  expect([answer.status, answer.headers.get('access-control-allow-origin')]).toEqual([206, page])
  // Both ends of a range count, so 0-3 is four bytes.
  expect(await answer.text()).toBe('RIFF')

  await post('demo/fault', { kind: 'silent', path: 'tvabacus/online_tts' })
  expect((await post('tvabacus/online_tts', { text_put: '7' })).data).toBe('')
})

it('plays tricks on demand', async () => {
  await post('demo/fault', { kind: 'fail', path: 'brisol/' })
  // A path outside the prefix is spared and does not use up the fault; the first matching call
  // gets it, and the one after is well again.
  expect((await get('vxstudent/hot_push_show')).err).toBe(0)
  expect((await get('brisol/config/')).err).toBe(2)
  expect((await get('brisol/config/')).err).toBe(0)
  await post('demo/host', { host: 'overseas' })
  await expect(fetch(`http://localhost:${service.port}/brisol/config/`)).rejects.toThrow()
  await post('demo/repair', {})
  expect((await fetch(`http://localhost:${service.port}/brisol/config/`)).status).toBe(200)
})
