#pragma once
#include "game/frontend/songcollection/list/SongListItem.h"
#include "logic/Systems.h"
#include "model/assets.fwd.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

class EngineFactory;
class FtueUiElement;
class LikeButton;
class PlaySongScreenModel;
class SongInfoElement;
class SongRow;

// A song in the list. One of the player's shows its grade; another lies unlit, can be heard, and wished for.
class SongListSongElement final : public SongListItem {
 public:
  bool IsUnlocked() const { return Held() != nullptr; }
  void SetCurrentPlayingBeatmap(const config::BeatmapTemplate* previewed);  // none: the music is the chosen song's
  RectTransform* HeartSourceLocation() const;

  void Refresh() override;
  void OnInjected() override;

 private:
  const vantor::model::BeatmapTO* Held() const;  // owned, or owned and switched off for now
  bool IsFutureDeluxeWithOwnedStandard() const;
  void UpdateFtueHighlights();
  void Highlight(Transform& parent, bool applies, config::RequirementTemplate* requirement,
                 const Ptr<assets::EngineAsset>& asset);

  Inject<EngineFactory> engineFactory;
  Inject<PlaySongScreenModel> playSongModel;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<logic::Requirements> requirements;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserRoosters> userRoosters;

  Ref<SongInfoElement> songInfoElement;
  Ref<SongRow> row;
  Ref<UIButton> selectSongButton, deluxeSongPlayRegularSong;
  Ref<LikeButton> toggleLikeButton;
  Ref<SceneObject> previewSign;
  Ref<FtueUiElement> ftueElement;
  Ref<Transform> ftueHighlightParent, ftueHeartHighlightParent;
  std::unordered_set<const Transform*> highlighted;  // whose highlight has been asked for

 public:
  using Self = SongListSongElement;
  using Authored =
      Fields<SongListItem, &Self::songInfoElement, &Self::row, &Self::selectSongButton,
             &Self::deluxeSongPlayRegularSong, &Self::toggleLikeButton, &Self::previewSign, &Self::ftueElement,
             &Self::ftueHighlightParent, &Self::ftueHeartHighlightParent>;
};

}  // namespace lumaro
