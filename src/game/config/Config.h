#pragma once
#include "game/config/AssetsConfigHandle.h"
#include "model/beatmapsconfig.fwd.h"
#include "model/common.notification.config.fwd.h"
#include "model/config/game.fwd.h"
#include "model/fontfallbackconfig.fwd.h"
#include "model/liveopsbundleconfig.fwd.h"
#include "model/liveopsdeeplinkrewardconfig.fwd.h"
#include "model/liveopsemojiconfig.fwd.h"
#include "model/liveopseventconfig.fwd.h"
#include "model/liveopsloadingscreenconfig.fwd.h"
#include "model/liveopsprofileiconconfig.fwd.h"
#include "model/liveopstrackskinconfig.fwd.h"
#include "model/musickitconfig.fwd.h"
#include "model/newsfeed.fwd.h"
#include "model/noxaudio.fwd.h"
#include "model/scaling.fwd.h"
#include "model/sharedlang.fwd.h"
#include "model/songconfig.fwd.h"
#include "model/vantor.commands/session.fwd.h"
#include "model/vantor.liveopscallingcardsconfig.fwd.h"
#include "model/vantor.liveopsseasonsconfig.fwd.h"

namespace lumaro {

using GameConfigHandle = VantorConfigHandle<config::GameConfig>;
using SongConfigHandle = VantorConfigHandle<songconfig::SongConfig>;
using AssetsPatchConfigHandle = ConfigHandle<assetspatch::AssetsPatchConfig>;
using BeatmapsConfigHandle = BakedConfigHandle<beatmapsconfig::BeatmapsConfig>;
using AudioConfigHandle = VantorConfigHandle<noxaudio::AudioConfig>;
using NotificationConfigHandle = VantorConfigHandle<common::notification::config::NotificationConfig>;
using ScalingConfigHandle = VantorConfigHandle<scaling::ScalingConfig>;
using FontFallbackConfigHandle = VantorConfigHandle<fontfallbackconfig::FontFallbackConfig>;
using CallingCardsConfigHandle = VantorConfigHandle<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig>;
using MusicKitConfigHandle = VantorConfigHandle<musickitconfig::MusicKitConfig>;
using LiveOpsBundleConfigHandle = VantorConfigHandle<liveopsbundleconfig::LiveOpsBundleConfig>;
using LiveOpsEventConfigHandle = VantorConfigHandle<liveopseventconfig::LiveOpsEventConfig>;
using LiveOpsSeasonConfigHandle = VantorConfigHandle<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>;
using LiveOpsDeeplinkRewardConfigHandle = VantorConfigHandle<liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardConfig>;
using LiveOpsLoadingScreenConfigHandle = VantorConfigHandle<liveopsloadingscreenconfig::LiveOpsLoadingScreenConfig>;
using LiveOpsProfileIconConfigHandle = VantorConfigHandle<liveopsprofileiconconfig::LiveOpsProfileIconConfig>;
using LiveOpsTrackSkinConfigHandle = VantorConfigHandle<liveopstrackskinconfig::LiveOpsTrackSkinConfig>;
using LiveOpsEmojiConfigHandle = VantorConfigHandle<liveopsemojiconfig::LiveOpsEmojiConfig>;

// The news, in the variant of the player's language.
class NewsFeedHandle final : public ConfigHandleBase {
 public:
  NewsFeedHandle(DrovikRoot& root, DrovikRoot& bakedRoot);
  newsfeed::NewsFeed& Data();
  std::string PreferredVariant() const override { return detail::CurrentLanguage(); }
};

// The game's content databases: one handle for each, and the two roots that they share.
//   Config::GameConfig().GetCurrencyById(id)
// A database is loaded when it is first used, either through these functions or through a reference from another row.
class Config {
 public:
  static Config& Handles();
  Config();

  static config::GameConfig& GameConfig();
  static songconfig::SongConfig& SongConfig();
  static assets::AssetsConfig& AssetConfig();
  static beatmapsconfig::BeatmapsConfig& BeatmapsConfig();
  static sharedlang::LangConfig& LangConfig();
  static noxaudio::AudioConfig& AudioConfig();

  DrovikRoot& Root;  // holds the databases in use
  DrovikRoot BakedRoot;

  Ref<lumaro::GameConfigHandle> GameConfigHandle;
  Ref<lumaro::SongConfigHandle> SongConfigHandle;
  Ref<lumaro::AssetsConfigHandle> AssetConfigHandle;
  Ref<lumaro::AssetsPatchConfigHandle> AssetPatchConfigHandle;
  Ref<lumaro::BeatmapsConfigHandle> BeatmapsConfigHandle;
  Ref<VantorLangConfigHandle> LangConfigHandle;
  Ref<lumaro::AudioConfigHandle> AudioConfigHandle;
  Ref<lumaro::NotificationConfigHandle> NotificationConfigHandle;
  Ref<lumaro::ScalingConfigHandle> ScalingConfigHandle;
  Ref<lumaro::NewsFeedHandle> NewsFeedHandle;
  Ref<lumaro::FontFallbackConfigHandle> FontFallbackConfigHandle;
  Ref<lumaro::CallingCardsConfigHandle> CallingCardsConfigHandle;
  Ref<lumaro::MusicKitConfigHandle> MusicKitConfigHandle;
  Ref<lumaro::LiveOpsBundleConfigHandle> LiveOpsBundleConfigHandle;
  Ref<lumaro::LiveOpsEventConfigHandle> LiveOpsEventConfigHandle;
  Ref<lumaro::LiveOpsSeasonConfigHandle> LiveOpsSeasonConfigHandle;
  Ref<lumaro::LiveOpsDeeplinkRewardConfigHandle> LiveOpsDeeplinkRewardConfigHandle;
  Ref<lumaro::LiveOpsLoadingScreenConfigHandle> LiveOpsLoadingScreenConfigHandle;
  Ref<lumaro::LiveOpsProfileIconConfigHandle> LiveOpsProfileIconConfigHandle;
  Ref<lumaro::LiveOpsTrackSkinConfigHandle> LiveOpsTrackSkinConfigHandle;
  Ref<lumaro::LiveOpsEmojiConfigHandle> LiveOpsEmojiConfigHandle;

  std::vector<Ref<ConfigHandleBase>> AllConfigHandles;
  std::vector<Ref<ConfigHandleBase>> AllCmsServiceSyncedConfigHandles;  // downloaded at session start

  void PopulateVersionsToSyncReq(vantor::commands::SyncReq& syncReq);
  void SetFromSyncResp(const vantor::commands::SyncResp* syncResp);  // null: an offline start
  void ResetConfigs();                                               // the next use starts with the shipped copies

 private:
  void LoadInto(DrovikRoot& root, DrovikDatabase& (ConfigHandleBase::*load)());
};

}  // namespace lumaro
