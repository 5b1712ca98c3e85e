#pragma once
#include "game/frontend/songcollection/list/SongListItem.h"
#include "logic/Systems.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro::logic {
class LiveOpsBundlesSystem;
class ThemedBoxesShopSystem;
}  // namespace lumaro::logic

namespace lumaro {

class EngineFactory;
class EventHeaderElement;
class FlowMultiToggle;
class FtueUiElement;
class GradeLight;
class LikeButton;
class PlaySongScreenModel;
class ScreenManager;
class SongAssetLoader;
class SongInfoElement;
class SongRow;
class SwayText;
class UIButton;

// A song in the song list. For an owned song it shows the grade and the high score. Other songs are drawn darker. The
// player can listen to them, put them on the wishlist, or buy them if they are in the shop. States: "IsOwned",
// "HasLikeElement", "IsAvailableInRecordBox", "IsLocked", "isFutureDeluxeWithOwnedStandard",
// "isFutureDeluxeWithUnownedStandard", "isTotaliserEvent", "canBuyBundle", "PreviewActive", "PreviewWaitingDownload".
class SongListSongElement final : public SongListItem {
 public:
  bool IsUnlocked() const { return Held() != nullptr; }
  void SetCurrentPlayingBeatmap(const config::BeatmapTemplate* previewed);  // null: the selected song is playing
  RectTransform* HeartSourceLocation() const;

  void Refresh() override;
  void OnInjected() override;
  void OnUpdate() override;

 private:
  const vantor::model::BeatmapTO* Held() const;  // the owned song, even if it is disabled now; null if not owned
  void ShowResult();
  void ShowAvailability();
  void ShowEvent();
  void OnMedalBreakdownsInfoClicked();
  Task<> OnBuyBundleClicked();
  void UpdateFtueHighlights();
  void Highlight(Transform& parent, bool applies, config::RequirementTemplate* requirement,
                 const Ptr<assets::EngineAsset>& asset);

  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PlaySongScreenModel> playSongModel;
  Inject<ScreenManager> screenManager;
  Inject<SongAssetLoader> songAssetLoader;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<logic::LiveOpsBundlesSystem> bundles;
  Inject<logic::Requirements> requirements;
  Inject<logic::ThemedBoxesShopSystem> themedBoxes;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<logic::UserRoosters> userRoosters;

  Ref<FlowMultiToggle> uiState;
  Ref<SongInfoElement> songInfoElement;
  Ref<SongRow> row;
  Ref<UIButton> selectSongButton, deluxeSongPlayRegularSong, medalBreakdownsInfoBtn, buyBundleButton;
  Ref<LikeButton> toggleLikeButton;
  Ref<SwayText> scoreText;
  Ref<SceneObject> deluxeModeAvailable;
  Ref<GradeLight> deluxeStandardVersionGradeElement;
  Ref<EventHeaderElement> totaliserInfoElement;
  Ref<FtueUiElement> ftueElement;
  Ref<Transform> ftueHighlightParent, ftueHeartHighlightParent;

  std::unordered_set<const Transform*> highlighted;  // parts whose highlight has already been requested
  bool isWaitingForDownload = false;

 public:
  using Self = SongListSongElement;
  using Authored = Fields<
      SongListItem, &Self::uiState, &Self::songInfoElement, &Self::row, &Self::selectSongButton,
      &Self::deluxeSongPlayRegularSong, &Self::medalBreakdownsInfoBtn, &Self::buyBundleButton, &Self::toggleLikeButton,
      &Self::scoreText, &Self::deluxeModeAvailable, &Self::deluxeStandardVersionGradeElement,
      &Self::totaliserInfoElement, &Self::ftueElement, &Self::ftueHighlightParent, &Self::ftueHeartHighlightParent>;
};

}  // namespace lumaro
