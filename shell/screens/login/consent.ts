import { ref } from 'vue'
import { persistentData } from '#common/storage'
import { exitApp } from '../../core/accessRecords.ts'
import { catchError } from '../../core/lib/failures.ts'
import { nativeBridge } from '../../core/native/bridge.ts'
import { describeDevice, getUuid, hasAgreed } from '../../core/native/device.ts'

/** The privacy reminder, shown until it has been accepted once on this device, and the consent to the agreements. */
export function useConsent() {
  const reminderAccess = ref(persistentData.get('reminderAccess') === null)
  /** The refusal notice is shown in the reminder's place. */
  const reminderAccess2 = ref(false)
  const termsAgreed = ref(hasAgreed())
  const deviceStr = ref('')
  /** WeChat is installed. */
  const isWX = ref(false)

  function isWXAppInstalled(): void {
    nativeBridge.isWXAppInstalled().then(isInstalled => {
      isWX.value = isInstalled
    }, catchError)
  }

  function reminderAgree(): void {
    persistentData.set('reminderAccess', 'false')
    reminderAccess.value = reminderAccess2.value = false
    isWXAppInstalled()
  }

  function reminderDisagree(): void {
    if (reminderAccess2.value) return void exitApp()
    reminderAccess.value = false
    reminderAccess2.value = true
  }

  function reminderBox(): void {
    reminderAccess.value = true
    reminderAccess2.value = false
  }

  /** Nothing is gathered of the device before the student agrees. */
  function getDevice(): void {
    getUuid(termsAgreed.value)
    deviceStr.value = describeDevice(termsAgreed.value)
  }

  if (!reminderAccess.value) isWXAppInstalled()
  getDevice()

  return {
    reminderAccess,
    reminderAccess2,
    termsAgreed,
    deviceStr,
    isWX,
    isWXAppInstalled,
    reminderAgree,
    reminderDisagree,
    reminderBox,
    getDevice,
  }
}
