// Copy this file to settings.js, beside index.html, and fill it in. Every visitor can read it.
globalThis.pageSettings = {
  // Required: the service's hosts, each from "https://" to the last "/", none on the pages' own origin. One host may
  // play several roles. Plain http is for this machine alone. The splash names what is missing or wrong.
  service: {
    main: 'https://api.example.org/',
    // Classroom and contest services, and the rooms' socket.
    second: 'https://rooms.example.org/',
    // The node for students outside of China.
    overseas: 'https://api-intl.example.org/',
    // Asked for speech when the others fail.
    third: 'https://api-spare.example.org/',
    login: 'https://login.example.org/',
    // Data files and the published web content.
    web: 'https://files.example.org/',
  },

  // Required: the three agreements that a student accepts. They open in a frame, so their server has to allow that.
  legalTermsUrl: 'https://example.org/terms.html',
  legalPrivacyUrl: 'https://example.org/privacy.html',
  legalChildrenPrivacyUrl: 'https://example.org/children-privacy.html',

  // The rest may be left out. Hosts follow the same rule wherever they stand.

  // The host that the addresses of spoken numbers name, and two that have the same clips.
  speechHosts: [],
  // Where avatar/robot/avatar_1.png to avatar_7.png lie, without a "/" at the end: by default beside the pages, but an
  // app package has to name a web server, such as that of the pages.
  avatarBaseUrl: '',
  customerServicePhone: '',
  // The site's registration, shown at the foot of the settings.
  siteRegistrationNumber: '',
  siteRegistrationUrl: '',
  // Students who see every contest and every practice set.
  privilegedUserIds: [],
  // Pages on these hosts never look for updates of the app.
  devHostnames: [],
  // Where public/install/ lies, ending in "/", if not on service.web.
  staticHost: '',

  // The sign-in with WeChat, and the address of its open platform, ending in "/".
  wechatLogin: false,
  wechatHost: '',
  // Every client can read these two: a secret that is set here is no secret any more.
  wechatAppId: '',
  wechatAppSecret: '',
  // Servers that the contest page asks instead, unless the stored key "runEnvFlag" says "pro".
  // contestDevelopment: { main: '', login: '', match: '', contest: '' },

  // For developers: their own service, the marks of their machines, and who a game page opened by itself is.
  development: { service: '', places: [], token: '', userId: 0, mobile: '' },
  // The machine (scheme and host, no port) that a developer's build of the shell may ask, and who is privileged there.
  developmentServer: '',
  developerUserIds: [],
}
