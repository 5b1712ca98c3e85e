#pragma once
#include "game/ui/lists/BaseListItem.h"
#include "logic/RuleRecords.h"
#include "model/config.fwd.h"

namespace lumaro {

class ShopSongListElement;
class ShopSongListSongElement;
class UIButton;

struct ShopSongListRowData {
  Ref<ShopSongListElement> Provider{};
  std::vector<config::BeatmapTemplate*> Songs{}, FeaturedSongs{};
  bool ShowSongsUnlockedMessage = false;  // this row says no more than that those below are the player's already
  bool ShowLiked = false;
  int MissingLikedSongSlots = 0;  // after the songs
  bool operator==(const ShopSongListRowData&) const = default;
};

// A row of songs. Its template has as many entries, and as many empty places, as the list puts into a row.
class ShopSongListRowElement final : public BaseListItem<ShopSongListRowData> {
 public:
  ShopSongListSongElement* GetElementWithBeatmap(const config::BeatmapTemplate* beatmap) const;  // may be none
  void Refresh() override;
  void OnInjected() override;

 private:
  std::vector<Ref<ShopSongListSongElement>> songElements;
  std::vector<Ref<UIButton>> missingLikeSlots;

 public:
  using Authored = Fields<BaseListItem<ShopSongListRowData>, &ShopSongListRowElement::songElements,
                          &ShopSongListRowElement::missingLikeSlots>;
};

}  // namespace lumaro
