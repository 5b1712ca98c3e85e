#pragma once
#include "game/ui/lists/BaseListItem.h"
#include "logic/RuleRecords.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro {

class EngineFactory;
class ShopSongListElement;
class ShopSongListSongElement;
class UIButton;

struct ShopSongListRowData {
  Ref<ShopSongListElement> Provider{};
  std::vector<config::BeatmapTemplate*> Songs{}, FeaturedSongs{};
  bool ShowSongsUnlockedMessage = false;  // the row only says that the player owns all songs below it
  bool ShowLiked = false;
  int MissingLikedSongSlots = 0;  // the number of empty places after the songs
  bool operator==(const ShopSongListRowData&) const = default;
};

// One row of songs, with empty places after them.
class ShopSongListRowElement final : public BaseListItem<ShopSongListRowData> {
 public:
  ShopSongListSongElement* GetElementWithBeatmap(const config::BeatmapTemplate* beatmap) const;  // can return null
  void Refresh() override;
  void OnInjected() override;

 private:
  void AddMissingLikeSlot();

  Inject<EngineFactory> engineFactory;
  Ref<UIButton> missingLikeSlotPrefab;  // an empty place; the message row has none
  std::vector<Ref<ShopSongListSongElement>> spawnedElements;
  std::vector<Ref<UIButton>> spawnedMissingLiked;

 public:
  using Authored = Fields<BaseListItem<ShopSongListRowData>, &ShopSongListRowElement::missingLikeSlotPrefab>;
};

}  // namespace lumaro
