/*
 * Makes the page's modules reachable by name on `window`. `publishGlobals` sets the large fixed
 * list, while `publishGame` and `publish` add what is loaded or defined later. All of them use
 * `Object.assign`, so a name published again replaces the earlier value.
 */
import { cache, getLang, getLangArr, table } from '#common/lang/index'
import { randomArray } from '#common/numbers'
import { timeFormat } from '#common/time'
import { getLevelColor, scoreTitleForUser as ScoreTitleForUser } from '#common/titles'
import { countStrToBit, findCenterSpace } from '#shared/text/textFit'
import { UtilUrl } from '#shared/utilBasics'
import { Dialog, View } from '#stage'
import * as placement from './exam/placement/index.ts'
import { GApi } from './GApi/GApi.ts'
import { GApiAudioClip } from './GApi/GApiAudioClip.ts'
import { Game, game } from './Game.ts'
import { Lib, TestLog } from './Lib.ts'
import { FONT_TYPE } from './lang.ts'
import { Resource } from './Resource.ts'
import { SApiCore } from './SApi/core.ts'
import { SApi } from './SApi/SApi.ts'
import { SApiUrls } from './SApi/SApiUrls.ts'
import { $_gameInfo } from './socket/castle.ts'
import { WebSocketManager } from './socket/WebSocketManager.ts'
import { wsManager } from './socket/wsManager.ts'
import { $_configs, $_GAME, $_GET } from './state/address.ts'
import { ExamTemplateInfo } from './state/ExamTemplateInfo.ts'
import { RunEnv } from './state/environment.ts'
import {
  $_langAudio,
  $_RANK,
  $_TEST,
  $_USER,
  AudioReqCache,
  DEFAULT_AVATAR,
  ReceiveParam,
  RobotConfig,
  StudentGameResultInfo,
  StudentList,
  StudentRankList,
} from './state/round.ts'
import { getDateTimeCurrent, TimeCalibration } from './state/serverTime.ts'
import { getSpeedConfig, SpeedConfig } from './state/speedConfig.ts'
import { GroupColor, GroupColorToName } from './state/teams.ts'
import { $_color, setGlobalColorType } from './state/theme.ts'
import { agencyMethod } from './Util/agencyMethod.ts'
import { textFunctions } from './Util/fontSize.ts'
import { zoomInEffect, zoomOutEffect } from './Util/pressZoom.ts'
import { Util } from './Util/Util.ts'
import { pkgames } from './ui/pkgames.ts'

/** Puts the page's objects and functions on `window`, for whoever looks into the running page or drives it. */
export function publishGlobals(): void {
  // What stands on a higher layer than the object that offers it.
  Object.assign(GApi, { agencyMethod, AudioClip: GApiAudioClip, CordovaAudio: GApiAudioClip })
  // `wsManager` gets the same `agencyMethod` object as `GApi`, so a change to it shows in both.
  Object.assign(wsManager, { agencyMethod })

  // Objects are shared, not copied: setting `window.$_RANK.mode` reaches the modules that import
  // `$_RANK`, but assigning a new object to `window.$_RANK` doesn't. Plain values such as
  // `FONT_TYPE`, and the result of `table()`, are those of the moment of this call. Where names
  // coincide the later entry wins, so the spread `placement` and `textFunctions` override what
  // stands above them and yield to what follows.
  Object.assign(window, {
    Game,
    game,
    RunEnv,
    Resource,
    Lib,
    TestLog,
    Util,
    UtilUrl,
    View,
    Dialog,
    GApi,
    GApiAudioClip,
    GApiCordovaAudio: GApiAudioClip,
    SApi,
    SApiCore,
    SApiUrls,
    WebSocketManager,
    wsManager,
    $_GET,
    $_configs,
    $_GAME,
    $_RANK,
    $_USER,
    $_TEST,
    $_color,
    $_gameInfo,
    $_langAudio,
    AudioReqCache,
    ReceiveParam,
    StudentList,
    StudentRankList,
    StudentGameResultInfo,
    SpeedConfig,
    RobotConfig,
    DEFAULT_AVATAR,
    GroupColor,
    GroupColorToName,
    ExamTemplateInfo,
    ScoreTitleForUser,
    TimeCalibration,
    getDateTimeCurrent,
    getSpeedConfig,
    getLevelColor,
    setGlobalColorType,
    FONT_TYPE,
    lang: table(),
    cache,
    getLang,
    getLangArr,
    ...placement,
    ...textFunctions,
    countStrToBit,
    findCenterSpace,
    timeFormat,
    randomArray,
    zoomInEffect,
    zoomOutEffect,
  })
}

/** The objects and layouts of a duel game follow when its code has come. */
export function publishGame<Parts extends { layouts: object }>(parts: Parts): Parts {
  // Takes `layouts` out, so that it doesn't become a global of that name; `objects` is a new
  // object and `parts` stays as it was.
  const { layouts, ...objects } = parts
  Object.assign(window, objects)
  // The layouts join those already in `pkgames`; one with the same name is replaced.
  Object.assign(pkgames, layouts)
  // Handed back whole, `layouts` included, so that the call can stand in the middle of a chain
  // that goes on with the parts.
  return parts
}

/** For what stands above this module, or comes later. */
export const publish = (objects: object): void => void Object.assign(window, objects)
