import { group } from '../entry.ts'
import { shellScreen } from '../hosts/shell.ts'

export default group('Shell: screens', {
  login: shellScreen('Sign in', '/login/', { user: null }),
  perfect: shellScreen('Complete the profile', '/perfect/', { user: 'newbie' }),
  verify: shellScreen('Verify the phone', '/verify/', { user: 'phone' }),
  standard: shellScreen('Choose the standards', '/userstandard/', { user: 'empty' }),
  home: shellScreen('Home', '/'),
  settings: shellScreen('Settings', '/', { taps: ['设 置'] }),
  practice: shellScreen('Practice channel', '/demonstrate/'),
})
