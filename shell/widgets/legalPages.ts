import { settings } from '#common/settings'

/** The agreements between the student and the service. */
export const legalPages = {
  terms: { title: '《用户服务协议》', address: settings.legalTermsUrl },
  privacy: { title: '《隐私政策》', address: settings.legalPrivacyUrl },
  childrenPrivacy: { title: '《儿童隐私政策》', address: settings.legalChildrenPrivacyUrl },
}
