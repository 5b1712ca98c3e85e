#include "game/frontend/shop/songs/ShopSongListElement.h"

#include "core/collections/ListQueries.h"
#include "core/text/Ascii.h"
#include "game/audio/NoxAudio.h"
#include "game/config/values/SongExtensions.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/text/Lang.h"
#include "game/ui/lists/FlowBaseScroll.h"
#include "game/ui/shapes/GradientCore.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/songs/UserLikedBeatmaps.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/shop/ShopItem.h"
#include "model/config/game.h"
#include "model/config/songs.h"
#include "model/config/sounds.h"
#include "model/vantor.model/boxes.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

using config::BeatmapTemplate;

static constexpr float kGradientSeconds = 0.3f, kLongestScrollSeconds = 1.5f, kScrollMilliseconds = 10000;

void ShopSongListElement::OnCreated() {
  SwayListFiller::OnCreated();
  songElementPrefab->Owner()->SetActive(false);
  unlockedMessageElementPrefab->Owner()->SetActive(false);
}

Ref<ShopSongListRowElement> ShopSongListElement::GetItemPrefab(int index) {
  return GetConfig(index)->ShowSongsUnlockedMessage ? unlockedMessageElementPrefab : prefab;
}

static void SortFeaturedFirst(ShopSongListElement::Beatmaps& songs, const ShopSongListElement::Beatmaps& featured) {
  auto keyOf = [&](config::BeatmapTemplate* song) {
    const int place = IndexOf(featured, song);
    return std::pair(place < 0 ? int(featured.size()) : place, ToLowerAscii(Lang::Tran(song->Song()->SongTitleLoc())));
  };
  SortStable(songs, [&](BeatmapTemplate* a, BeatmapTemplate* b) { return keyOf(a) <=> keyOf(b); });
}

void ShopSongListElement::Setup(const Beatmaps& allSongs, const Options& options) {
  Beatmaps ownedSongs, unownedSongs;
  auto add = [](Beatmaps& songs, BeatmapTemplate* song) {
    if (!Exists(songs, song)) songs.push_back(song);
  };
  for (BeatmapTemplate* song : allSongs) add(userBeatmaps->IsOwned(song) ? ownedSongs : unownedSongs, song);
  if (options.IsWishlistBox)
    for (BeatmapTemplate* song : userLikedBeatmaps->GetLikedBeatmaps())
      if (!userBeatmaps->IsOwned(song)) add(unownedSongs, song);
  if (options.Featured) SortFeaturedFirst(unownedSongs, *options.Featured);

  std::vector<ShopSongListRowData> rows;
  const int wishesMissing = likedBeatmapsSystem->GetTotalRequiredLikedBeatmapsForBoxSlot() - int(unownedSongs.size());
  AddRows(rows, unownedSongs, options.IsWishlistBox ? std::max(1, wishesMissing) : 0, options);
  if (!ownedSongs.empty()) rows.push_back({.Provider = this, .ShowSongsUnlockedMessage = true});
  AddRows(rows, ownedSongs, /*missingSlots=*/0, {.Featured = options.Featured});
  SwayListFiller::Setup(std::move(rows));
  BeatmapTemplate* preview = options.Preview ? options.Preview : unownedSongs.empty() ? nullptr : unownedSongs[0];
  if (preview && (options.RestartPreview || !currentlyPlayingBeatmap)) SongPreviewClicked(*preview);
}

void ShopSongListElement::Setup(const logic::LegacyShopItem& item) {
  const vantor::model::GachaBoxRewardTO* reward = item.GetFirstGachaBoxReward();
  const vantor::model::GachaBoxTO* box = reward ? reward->GachaBox.get() : nullptr;
  if (!box) return;
  Setup(box->beatmapSelection ? box->beatmapSelection->beatmapPool() : Beatmaps(),
        {.IsWishlistBox = logic::BoxTests::TestIsWishlistBox(box), .Featured = item.GetFeaturedSongRewardBeatmaps()});
}

void ShopSongListElement::AddRows(std::vector<ShopSongListRowData>& rows, const Beatmaps& songs, int missingSlots,
                                  const Options& options) {
  const int places = int(songs.size()) + missingSlots;
  for (int place = 0; place < places; ++place) {
    if (place % songsPerRow == 0)
      rows.push_back({.Provider = this,
                      .FeaturedSongs = options.Featured.value_or(Beatmaps()),
                      .ShowLiked = options.IsWishlistBox});
    if (place < int(songs.size())) rows.back().Songs.push_back(songs[place]);
    else ++rows.back().MissingLikedSongSlots;
  }
}

int ShopSongListElement::GetIndexToScrollTo(const BeatmapTemplate* beatmap) const {
  return std::max(0, IndexOf(Configs(), [&](const ShopSongListRowData& each) { return Exists(each.Songs, beatmap); }));
}

void ShopSongListElement::GoToBeatmap(const BeatmapTemplate* beatmap) {
  if (GetFlowList()->Initialized() && !Configs().empty())
    GetFlowList()->GoToListItem(GetIndexToScrollTo(beatmap), ListAnchor::Middle, ItemAnchor::Middle);
}

void ShopSongListElement::ScrollToTop() {
  if (GetFlowList()->Initialized() && !Configs().empty()) GetFlowList()->GoToStart();
}

Task<> ShopSongListElement::ScrollToBeatmap(Ptr<BeatmapTemplate> beatmap) {
  const Ref<FlowBaseScroll> list = GetFlowList();
  list->ScrollToListItem(
      GetIndexToScrollTo(beatmap.get()), ListAnchor::Middle, ItemAnchor::Middle, /*offset=*/0, kScrollMilliseconds);
  for (float waited = 0; list && list->IsAutoScrolling() && waited < kLongestScrollSeconds;
       waited += FrameClock::Current().DeltaTime())
    co_await NextFrame();
  if (list) list->ResetScroll();
}

void ShopSongListElement::ResumeMusic() {
  if (currentlyPlayingBeatmap) SongPreviewClicked(*currentlyPlayingBeatmap);
}

ShopSongListSongElement* ShopSongListElement::GetBeatmapItemIfVisible(const BeatmapTemplate* beatmap) const {
  for (const Ref<ShopSongListRowElement>& row : ActiveElements())
    if (ShopSongListSongElement* element = row->GetElementWithBeatmap(beatmap)) return element;
  return nullptr;
}

void ShopSongListElement::SongPreviewClicked(BeatmapTemplate& beatmap) {
  currentlyPlayingBeatmap = &beatmap;
  songListChanged->Dispatch({&beatmap});
  appMusicSelector->SelectMusic(beatmap.Song());
  if (beatmapGradientCore)
    gradientBlend->Start(
        *runner, {beatmapGradientCore}, SongExtensions::GetColorGradient(beatmap.Song()), kGradientSeconds);
}

void ShopSongListElement::LikeToggleClicked(BeatmapTemplate& beatmap) {
  const bool wasLiked = likedBeatmapsSystem->IsLikedBeatmap(&beatmap);
  vexorClient->Execute(likedBeatmapsSystem->GetAuditToggleBeatmap(beatmap));
  noxAudio->PostEvent(wasLiked ? gameConfig->Audio->UISongUnlike() : gameConfig->Audio->UISongLike());
}

}  // namespace lumaro
