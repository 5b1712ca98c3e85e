#include "game/frontend/events/leaderboard/SongLeaderboardEvent_InfoDialog.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"
#include "game/frontend/shop/LeaderboardEventBundleClientSystem.h"
#include "game/frontend/songinfo/carousel/SongCarouselView.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LeaderboardEventBundleBoxSystem.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

// ---- A segment

using Item = SongLeaderboardEvent_InfoSongItem;

void Item::Setup(logic::LiveOpsLeaderboardEvent& event, int index, Ref<IShopSongListElementProvider> songListProvider) {
  game = &event;
  segmentIndex = index;
  provider = std::move(songListProvider);
  LocalPrefabPool<ShopSongListSongElement> songs(engineFactory.get(), songPrefab);
  for (const auto& set : event.Template().segments[std::size_t(index)].beatmaps) {
    if (!set.beatmap()) continue;
    songElements.push_back(songs.GetNext());
    songElements.back()->Setup(*set.beatmap(), provider, /*featured=*/false);
  }
  OnUpdate();
}

void Item::UpdateOwnedState() {
  for (const Ref<ShopSongListSongElement>& song : songElements)
    song->Setup(*song->Beatmap(), provider, /*featured=*/false);
}

void Item::OnUpdate() {
  if (!game) return;
  const DateTime now = time->Timestamp(), start = game->GetSegmentIndexStartTime(segmentIndex),
                 end = game->GetSegmentIndexEndTime(segmentIndex);
  const bool isPlayed = game->Data().leaderboardSegmentIndex == segmentIndex && game->Data().leaderboardEnded;
  const std::string_view current = now <= start ? "notstarted" : now >= end ? "ended" : isPlayed ? "played" : "started";
  if (current == shownState) return;
  state->SetStateActive(std::exchange(shownState, current), false);
  state->SetStateActive(current, true);
  timeElement->InitialiseWithDebugOffset(now <= start ? start : end);
}

// ---- The dialog

using InfoDialog = SongLeaderboardEvent_InfoDialog;

logic::LiveOpsLeaderboardEvent& InfoDialog::Game() const { return EventAs<logic::LiveOpsLeaderboardEvent>(); }

void InfoDialog::OnInjected() {
  EventDialog::OnInjected();
  rewardsBtn->AddListener(
      {this, [this] { RunToTheEnd(frontEnd->ShowGachaRewardsDialog(&Game(), /*forceClaimAll=*/false)); }});
  viewBoxButton->AddListener(
      {this,
       [this] { bundleClient->ShowBox(&Game().Template(), /*intended=*/nullptr, {this, &InfoDialog::OnBoxClosed}); }});
  auto passOn = [this](const SongCarouselSetMusicEvent& event) { songListChanged->Dispatch({event.Beatmap}); };
  AutoSignalDetach::Add(*songCarouselSetMusicEvent, {this, passOn}, *this);
}

void InfoDialog::Setup(logic::LiveOpsLeaderboardEvent& game) {
  SetEvent(game);
  rewardsBtn->Owner()->SetActive(bool(game.Template().gachaRewards));
  viewBoxButton->Owner()->SetActive(HasBoxToShow());
  SongCarouselView::Beatmaps songs;
  LocalPrefabPool<Item> pool(engineFactory.get(), itemPrefab);
  const DateTime now = time->Timestamp();
  for (const bool hasEnded : {false, true})  // today's segment comes before those that have ended
    for (int segment = 0; segment < int(game.Template().segments.size()); ++segment) {
      if ((game.GetSegmentIndexEndTime(segment) <= now) != hasEnded) continue;
      items.push_back(pool.GetNext());
      items.back()->Setup(game, segment, this);
      for (const auto& set : game.Template().segments[std::size_t(segment)].beatmaps)
        if (set.beatmap()) songs.push_back(set.beatmap());
    }
  const auto playing = std::ranges::find_if(
      songs, [this](const auto& song) { return song->Song() == appMusicSelector->SongTemplate().get(); });
  previewingBeatmap = playing == songs.end() ? nullptr : *playing;
  if (!carouselView) return;
  carouselView->SetActiveWhenScreenEnabled(this);
  carouselView->Setup(songs);
  if (previewingBeatmap) carouselView->ChooseBeatmap(previewingBeatmap.get());
}

void InfoDialog::SongPreviewClicked(config::BeatmapTemplate& beatmap) {
  previewingBeatmap = &beatmap;
  if (carouselView) return carouselView->ChooseBeatmap(&beatmap);
  appMusicSelector->SelectMusic(beatmap.Song());
  songListChanged->Dispatch({&beatmap});
}

config::BeatmapTemplate* InfoDialog::GetCurrentBeatmapPlaying() const {
  return carouselView ? carouselView->CurrentBeatmap() : previewingBeatmap.get();
}

bool InfoDialog::HasBoxToShow() const {
  return featureFlags->LeaderboardEventGachaPurchaseFlowEnabled() && boxes->HasEligibleSongsToGive(Game().Template());
}

void InfoDialog::OnBoxClosed() {
  for (const Ref<Item>& item : items) item->UpdateOwnedState();
  if (!HasBoxToShow() && CanClose()) Close();
}

}  // namespace lumaro
