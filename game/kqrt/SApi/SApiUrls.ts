/*
 * Builds the addresses of the endpoints from one of three sets of servers. Stored settings choose
 * the set once, while the module loads, and every address below is put together from it at that
 * moment.
 */
import { settings } from '#common/settings'
import { persistentData } from '#common/storage'

const { main, second, overseas, login } = settings.service
/** A deployment without development servers has only the real ones. */
const development = settings.contestDevelopment ?? { main, login, match: main, contest: second }

/**
 * Each base has to end in a slash, because the endpoints' names are put straight after it.
 */
const production = {
  APP: `${main}brisol/`,
  COM: `${main}commons/`,
  BASE: `${main}base/`,
  USER: login,
  CHUTI: `${main}tvabacus/`,
  MATCH: `${main}match/bs/`,
  KQRT: second,
  TTS: `${main}tvabacus/`,
}
/**
 * Makes the other sets name every server that this one has.
 */
type ServerSet = Readonly<typeof production>

/** For students outside of China. */
const serverNode1: ServerSet = {
  ...production,
  COM: `${overseas}commons/`,
  MATCH: `${overseas}match/bs/`,
  KQRT: overseas,
  TTS: `${overseas}tvabacus/`,
}

/**
 * Speech comes from the real server here too. Without development servers all its addresses equal
 * those of `production`, though it remains an object of its own.
 */
const debug: ServerSet = {
  APP: `${development.main}brisol/`,
  COM: `${development.main}commons/`,
  BASE: `${development.main}base/`,
  USER: development.login,
  CHUTI: `${development.main}tvabacus/`,
  MATCH: `${development.match}match/bs/`,
  KQRT: development.contest,
  TTS: production.TTS,
}

/**
 * The overseas node is looked at first and wins over the flag: 'serverNode1' with 'dev' gives
 * `serverNode1`. With any other node only 'pro' leads to `production`; nothing stored leads to
 * `debug`.
 */
export function chosenSet(): ServerSet {
  if (persistentData.get('serverNode') === 'serverNode1') return serverNode1
  return persistentData.get('runEnvFlag') === 'pro' ? production : debug
}

/**
 * A choice that is stored later takes effect only when the page is loaded again.
 */
const use = chosenSet()

/** The address of every endpoint, on the servers that were chosen when the page loaded. */
export const SApiUrls = {
  production,
  serverNode1,
  debug,
  use,

  SET_VIEWS: `${use.KQRT}kqrt/replyViews/setViews`,
  SAVE_ROOM_REPLY: `${use.KQRT}kqrt/reply/saveReply`,
  SUBMIT_ERROR_LOG: `${use.KQRT}kqrt/clientLog/add`,
  GET_ROOM_PLAYER_RANK: `${use.KQRT}kqrt/rank/getTeamRank`,
  GET_MATCH_RANK: `${use.KQRT}kqrt/rank/getRank`,
  GET_PK_QUESTION: `${use.KQRT}kqrt/room/getTeamQuestion`,
  PATCH_PLAYER_RESULT: `${use.KQRT}kqrt/reply/saveTeamReply`,
  GET_TEAM_DETAIL: `${use.MATCH}team_rank_detail`,
  ONLINE_TTS: `${use.TTS}online_tts`,
  QUESTIONS: `${use.CHUTI}level_questions`,

  LOGIN: `${use.USER}login`,
  USER_LOGOUT: `${use.USER}exit`,
  USER_INFO: `${use.USER}getauth`,
  USER_CHECK: `${use.USER}check`,
  USER_UPDATE_INFO: `${use.USER}upd_user`,
  GET_CAPTCHA: `${use.COM}send_mobile_code`,
  SET_DATA: `${use.COM}set_shared_val`,
  GET_DATA: `${use.COM}get_shared_val`,

  BRISOL_CATALOGS: `${use.APP}catalog`,
  BRISOL_RESULTS: `${use.APP}catalog_result`,
  BRISOL_SAVE_QUESTIONS: `${use.APP}submit_types_result`,
  STANDARDS: `${use.APP}abacus_versions`,
}
