/*
 * Lists the settings screen and its dialogs as workbench entries. Most tap their way there in the
 * released shell; the rest call a member of the screen from a scene.
 */
import { group } from '../entry.ts'
import { type ShellOptions, shellScene, shellScreen } from '../hosts/shell.ts'

const scenes = () => import('./scenes.ts')
/**
 * options is spread last, so taps given there would replace the list.
 */
const tapped = (title: string, taps: string[], options?: ShellOptions) =>
  shellScreen(title, '/set/', { taps, ...options })

/**
 * This one starts at home, so it also covers the way into the settings. The space inside its text
 * matters: tap trims the ends alone. phoneWarning and phone run the same scene, and the extra tap
 * on 确定 goes past the warning.
 */
export default group('Shell: settings', {
  all: shellScreen('Settings', '/', { taps: ['设 置'] }),
  avatar: tapped('Avatar', ['更换头像']),
  formulas: tapped('Order of the rules', ['先加后减，由易到难']),
  inputOrder: tapped('Input order', ['设置']),
  password: tapped('Password', ['修改密码']),
  more: tapped('More', ['更多']),
  cancellation: tapped('Cancel the account', ['更多', '注销账号（删除账号）']),
  feedback: tapped('Feedback', ['投诉与建议']),
  updateCheck: tapped('Update check', ['检测更新']),
  parentCheck: tapped('Parent check (iOS)', ['检测更新'], { platform: 'ios' }),
  iosPicture: shellScene('Own picture (iOS)', '/set/', async () => (await scenes()).avatarOnIos(), {
    platform: 'ios',
  }),
  phoneWarning: shellScene('Another phone: the warning', '/set/', async () => (await scenes()).changePhone()),
  phone: shellScene('Another phone', '/set/', async () => (await scenes()).changePhone(), { taps: ['确定'] }),
  question: shellScene('A question for grown-ups', '/set/', async () => (await scenes()).checkQuestion()),
})
