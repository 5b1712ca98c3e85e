#include "game/config/Config.h"

#include "data/ProtoOutput.h"
#include "model/assets.h"
#include "model/assetspatch.h"
#include "model/beatmapsconfig.h"
#include "model/common.notification.config.h"
#include "model/config/game.h"
#include "model/fontfallbackconfig.h"
#include "model/liveopsbundleconfig.h"
#include "model/liveopsdeeplinkrewardconfig.h"
#include "model/liveopsemojiconfig.h"
#include "model/liveopseventconfig.h"
#include "model/liveopsloadingscreenconfig.h"
#include "model/liveopsprofileiconconfig.h"
#include "model/liveopstrackskinconfig.h"
#include "model/musickitconfig.h"
#include "model/newsfeed.h"
#include "model/noxaudio.h"
#include "model/scaling.h"
#include "model/sharedlang.h"
#include "model/songconfig.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.liveopscallingcardsconfig.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro {

NewsFeedHandle::NewsFeedHandle(DrovikRoot& root, DrovikRoot& bakedRoot)
    : ConfigHandleBase(newsfeed::NewsFeed::info, root, bakedRoot) {}
newsfeed::NewsFeed& NewsFeedHandle::Data() { return static_cast<newsfeed::NewsFeed&>(GetData()); }

static Static<std::unique_ptr<Config>> handles;

Config& Config::Handles() {
  if (!*handles) *handles = std::make_unique<Config>();
  return **handles;
}

config::GameConfig& Config::GameConfig() { return Handles().GameConfigHandle->Data(); }
songconfig::SongConfig& Config::SongConfig() { return Handles().SongConfigHandle->Data(); }
assets::AssetsConfig& Config::AssetConfig() { return Handles().AssetConfigHandle->Data(); }
beatmapsconfig::BeatmapsConfig& Config::BeatmapsConfig() { return Handles().BeatmapsConfigHandle->Data(); }
sharedlang::LangConfig& Config::LangConfig() { return Handles().LangConfigHandle->Data(); }
noxaudio::AudioConfig& Config::AudioConfig() { return Handles().AudioConfigHandle->Data(); }

Config::Config() : Root(DefaultRoot()) {
  using enum DownloadVariant;
  constexpr auto kRefresh = RefreshOnSessionStart::Yes;
  auto add = [&]<class H, class... A>(Ref<H>& handle, A... options) {
    handle = New<H>(Root, BakedRoot, options...);
    AllConfigHandles.push_back(handle);
  };
  add(GameConfigHandle);
  add(SongConfigHandle);
  add(AssetConfigHandle);
  add(AssetPatchConfigHandle);
  add(BeatmapsConfigHandle);
  add(LangConfigHandle);
  add(AudioConfigHandle);
  add(NotificationConfigHandle, kRefresh);
  add(ScalingConfigHandle);
  add(NewsFeedHandle);
  add(FontFallbackConfigHandle);
  add(CallingCardsConfigHandle, kRefresh);
  add(MusicKitConfigHandle);
  add(LiveOpsBundleConfigHandle, kRefresh, CurrentLanguage);
  add(LiveOpsEventConfigHandle, kRefresh, CurrentLanguage);
  add(LiveOpsSeasonConfigHandle, kRefresh, CurrentLanguage);
  add(LiveOpsDeeplinkRewardConfigHandle, kRefresh);
  add(LiveOpsLoadingScreenConfigHandle);
  add(LiveOpsProfileIconConfigHandle, kRefresh);
  add(LiveOpsTrackSkinConfigHandle, kRefresh, CurrentLanguage);
  add(LiveOpsEmojiConfigHandle, kRefresh);

  AllCmsServiceSyncedConfigHandles = {
      GameConfigHandle,
      SongConfigHandle,
      AssetPatchConfigHandle,
      LangConfigHandle,
      AudioConfigHandle,
      NotificationConfigHandle,
      ScalingConfigHandle,
      FontFallbackConfigHandle,
      CallingCardsConfigHandle,
      LiveOpsProfileIconConfigHandle,
      LiveOpsTrackSkinConfigHandle,
      LiveOpsEmojiConfigHandle};

  LoadInto(Root, &ConfigHandleBase::GetData);
  LoadInto(BakedRoot, &ConfigHandleBase::GetBakedData);
}

void Config::LoadInto(DrovikRoot& root, DrovikDatabase& (ConfigHandleBase::*load)()) {
  root.LazyLoadCallback = [this, load](const TypeInfo& wanted) {
    for (auto& handle : AllConfigHandles)
      if (&handle->GetDataType() == &wanted) {
        (handle.get()->*load)();
        return;
      }
  };
}

void Config::PopulateVersionsToSyncReq(vantor::commands::SyncReq& syncReq) {
  syncReq.langConfigVersion = LangConfigHandle->Version();
  syncReq.gameConfigVersion = GameConfigHandle->Version();
  syncReq.songConfigVersion = SongConfigHandle->Version();
  syncReq.callingCardConfigVersion = CallingCardsConfigHandle->Version();
  syncReq.liveOpsProfileIconConfigVersion = LiveOpsProfileIconConfigHandle->Version();
  syncReq.liveOpsTrackSkinConfigVersion = LiveOpsTrackSkinConfigHandle->Version();
  syncReq.liveOpsEmojiConfigVersion = LiveOpsEmojiConfigHandle->Version();
}

void Config::SetFromSyncResp(const vantor::commands::SyncResp* syncResp) {
  if (!syncResp) return;
  // If the answer lacks a database, the rules find an empty one, and not that of an earlier session. The handle keeps
  // its data, such as the loading screens of the last start.
  auto take = [this]<class Database>(ConfigHandleBase& handle, const Ptr<Database>& database) {
    if (database) return handle.Set(*database);
    handle.GetData();  // loaded now, because loading it later would register it
    Root.Unregister(Database::info);
    New<Database>(Root);  // registers itself
  };
  take(*NewsFeedHandle, syncResp->newsFeedConfig);
  take(*LiveOpsBundleConfigHandle, syncResp->liveOpsBundleConfig);
  take(*LiveOpsEventConfigHandle, syncResp->liveOpsEventConfig);
  take(*LiveOpsSeasonConfigHandle, syncResp->liveOpsSeasonConfig);
  take(*LiveOpsDeeplinkRewardConfigHandle, syncResp->liveOpsDeeplinkRewardConfig);
  take(*LiveOpsLoadingScreenConfigHandle, syncResp->liveOpsLoadingScreenConfig);
  // Saved, so that the next start can show the server's loading screens before the server has answered.
  if (auto& screens = syncResp->liveOpsLoadingScreenConfig)
    StartAsync(LiveOpsLoadingScreenConfigHandle->Save(ToBytes(*screens)));
}

void Config::ResetConfigs() {
  for (auto& handle : AllConfigHandles) {
    handle->Reload();
    handle->DeleteCached();
    handle->UnloadBaked();
  }
}

}  // namespace lumaro
