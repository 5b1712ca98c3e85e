/*
 * Holds the data and the widget for a row of the song list, which uses the same class for songs
 * and dividers. Data goes from CaseSongInfoList into the row, and taps go back through Provider.
 */
#pragma once
#include "game/ui/lists/BaseListItem.h"
#include "logic/Systems.h"
#include "logic/campaign/venues/UserStarMilestones.h"

namespace lumaro {

class CaseSongInfoList;
class CaseUnlockDetailsElement;
class SongAssetLoader;
class SongInfoElement;
class SongRow;
class UIButton;

struct CaseSongInfoListRowData {
  // Weak, because the list holds this data and a strong link back would form a cycle.
  Weak<CaseSongInfoList> Provider;
  Ptr<config::BeatmapTemplate> Song{};  // null: the row is a divider
  bool IsLocked = false;
  // Set for dividers; a locked song has just IsLocked.
  std::optional<logic::VenueUnlockInfo> UnlocksAtDivider{};

  bool operator==(const CaseSongInfoListRowData& other) const;
};

// One row of CaseSongInfoList: a song that plays when tapped, or a divider.
class CaseSongInfoListElement final : public BaseListItem<CaseSongInfoListRowData> {
 public:
  void Refresh() override;
  void OnInjected() override;

 private:
  Inject<SongAssetLoader> songAssetLoader;
  Inject<logic::FeatureFlags> featureFlags;
  Ref<SongInfoElement> songInfo;
  Ref<SongRow> row;
  Ref<UIButton> previewButton;
  Ref<SceneObject> playingMark;
  // Set in the prefab for dividers; Refresh then leaves the other references alone.
  Ref<CaseUnlockDetailsElement> unlockDetails;

 public:
  using Self = CaseSongInfoListElement;
  using Authored =
      Fields<BaseListItem, &Self::songInfo, &Self::row, &Self::previewButton, &Self::playingMark, &Self::unlockDetails>;
};

}  // namespace lumaro
