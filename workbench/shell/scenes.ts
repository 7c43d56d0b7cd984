/*
 * Puts the running shell into states that are hard to reach by hand. The functions run inside the
 * scene's frame, after startShell has brought up a screen, and work in three ways: they call
 * members that the current screen exposes, lay a component over it with showOver, or replace a
 * shell function and then start the flow that uses it. In the last case the replacement has to
 * come first.
 */
import { defineComponent, h, ref } from 'vue'
import type { GameResult } from '#common/bridge/methods'
import { listOf } from '#common/read'
import { settings } from '#common/settings'
import { Api } from '../../shell/core/api/index.ts'
import { auth } from '../../shell/core/auth.ts'
import { GameApi } from '../../shell/core/gameBridge/gameApi.ts'
import { failure } from '../../shell/core/http/core.ts'
import { Lib } from '../../shell/core/lib/index.ts'
import { StaticResourceInfo } from '../../shell/core/lib/StaticResourceInfo.ts'
import { kitView } from '../../shell/core/lib/view.ts'
import AppDebug from '../../shell/core/root/AppDebug.vue'
import { session } from '../../shell/core/store/session.ts'
import { Upgrade } from '../../shell/core/update/Upgrade.ts'
import AntiAddiction from '../../shell/screens/rest/AntiAddiction.vue'
import CenterRemarkSeletor from '../../shell/widgets/CenterRemarkSeletor.vue'
import GameIframe from '../../shell/widgets/gameFrame/GameIframe.vue'
import Keyboard from '../../shell/widgets/Keyboard.vue'
import TvHead from '../../shell/widgets/TvHead.vue'
import { ask } from '../hosts/service.ts'
import { screenMembers, showOver } from '../hosts/shellStage.ts'
import { until } from '../hosts/until.ts'

// Writing at the index equal to length appends an entry and leaves the existing ones as they are.
// It happens on import, so the id standIn is known before a function here uses it.
Object.assign(StaticResourceInfo, {
  [StaticResourceInfo.length]: { id: 'standIn', id2: '', group: '', path: 'workbench/shell/game.html' },
})

const say = (message: string) => Lib.message({ message, type: 'info' })

export const result = (data: GameResult) => GameApi.showGameResultPanel(data)
export const gameHost = () => showOver(GameIframe, { gameSrc: 'standIn' })
export const screenGame = (query = '') => screenMembers().openGame(`standIn/index.html${query}`, 'standIn')
export const creditRanking = () => Object.assign(screenMembers(), { showRank: true })
export const debugBox = () => showOver(AppDebug, { msg: 'platform: browser\nrelease: 260514161317' })
export const headBar = () => showOver(TvHead, { style: 'position: fixed' })
export const updateTip = () => Upgrade.UIUpdateTipShow()
export const installing = () => Upgrade.UILoadingShow()
/**
 * The promise is dropped on purpose: play ends at once instead of waiting for changePhone to
 * settle.
 */
export const changePhone = () => void screenMembers().changePhone()

/** A phone that the service doesn't know signs in with its code. */
export async function newPhone(): Promise<void> {
  // The last eight digits of the clock make a fresh number: 1700000123456 gives 13900123456. The
  // same digits return after 100,000,000 ms, about 28 hours.
  const phone = `139${String(Date.now()).slice(-8)}`
  await Api.User.getCaptcha({ mobile: phone, type: 'register-login' })
  // The captcha has to be requested first; its code is then read from the service's demo state, as
  // no message arrives to read it from.
  const [captcha] = listOf((await ask('demo/state')).codes, ({ code }) => code)
  Object.assign(screenMembers(), { way: 'phone', phone, captcha })
  screenMembers().login()
}

/** Only the node outside of China answers its probe. */
export function slowNode(): void {
  // Compares the full probe address, so a request to another address fails at once with "slow".
  const commonGet = async (address: string) =>
    address === Api.Urls.nodeProbe('serverNode1') ? {} : Promise.reject('slow')
  Object.assign(Api.Common, { commonGet })
  void Api.checkServiceNode(kitView, 'default')
}

/** The login service stays away. */
export function noSession(): void {
  // A fresh rejection for each call, so repeated checks fail alike.
  session.check = () => Promise.reject(failure('network', '获取用户信息'))
  void auth(true, true)
}

/** The game page never gets its questions. */
export async function hangingExam(): Promise<void> {
  // Emptied before the route opens, so that even the game page's first message goes unanswered.
  GameApi.receiveMessageCore = () => {}
  await Lib.router.push('/game/exam/?roomId=1021')
}

export function rest() {
  // Cleared before check runs, whose result is handed back to the caller.
  settings.devHostnames = []
  return showOver(AntiAddiction).check()
}

export async function checkQuestion(): Promise<void> {
  // An empty list counts as not there yet; until looks again every 50 ms and throws after 30
  // seconds.
  await until('The questions', () => screenMembers().checkQuestions.length || undefined)
  screenMembers().askQuestion()
}

export function avatarOnIos(): void {
  screenMembers().onPopupShow()
}

/**
 * showOver renders once with fixed props, so a small owner component holds the value. A key press
 * calls typed, which writes the ref; the owner's render reads it and passes the new text back to
 * Keyboard.
 */
export function keypad(): void {
  const val = ref('')
  const onOk = () => say(`确认 ${val.value}`)
  const typed = (text: string) => Object.assign(val, { value: text })
  const owner = defineComponent(() => () => h(Keyboard, { val: val.value, 'onUpdate:val': typed, onOk }))
  showOver(owner, {}, 'dialog-ground')
}

/**
 * The three choices differ on purpose: one note, two notes, and one that is barred with a tip. The
 * first is chosen from the start.
 */
export function chooser(): void {
  const dataList = [
    { id: 1, value: 1, label: '看心算', note: '20题' },
    { id: 2, value: 2, label: '听心算', note: '10题', note2: '新' },
    { id: 3, value: 3, label: '闪电算', stopChange: true, stopTips: '还没有开放' },
  ]
  // Spread into the props, the on… names act as listeners for the component's change and modify
  // events.
  const events = {
    onChange: (values: number[]) => say(`选择 ${values}`),
    onModify: (value: number) => say(`修改 ${value}`),
  }
  showOver(CenterRemarkSeletor, {
    dataList,
    defaultValue: [1],
    multiply: true,
    showModifyBtn: true,
    ...events,
  })
}
