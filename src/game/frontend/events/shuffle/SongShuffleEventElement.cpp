#include "game/frontend/events/shuffle/SongShuffleEventElement.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/frontend/ads/RewardedAdButton.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/navigation/ShowSeasonEvent.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/seasons/UserSeasons.h"
#include "model/vantor.model/ads.h"

namespace lumaro {

using Element = SongShuffleEventElement;
using SongElement = SongShuffleEventSongElement;

static constexpr const char* kFirstSongFtueId = "events-shuffle-item1";

void Element::OnInjected() {
  songElements = {engineFactory.get(), songElementPrefab};
  swapInfoButton->AddListener({this, &Element::SwapSongInfo});
  seasonDialogBtn->AddListener({this, [this] { eventBus->Fire(ShowSeasonEvent{}); }});
}

logic::LiveOpsSongShuffleEvent& Element::Event() const { return *Cast<logic::LiveOpsSongShuffleEvent>(BaseEvent()); }

// ---- After a song

int Element::PointsOfLastPlay() const {
  if (!liveOpsEventsFrontEnd->IsLastPlayedEvent(Event())) return 0;
  int points = 0;
  for (const auto* step : userTransactions->GetUnseenSteps<logic::CurrencyTransactionStep>())
    if (step->Currency() == userSeasons->SeasonPointsCurrency()) points += step->AmountGained();
  return points;
}

SongElement* Element::FindPlayedSong() const {
  const config::BeatmapTemplate* played = liveOpsEventsFrontEnd->LastStartedBeatmapForEvent().get();
  for (const Ref<SongElement>& song : songElements.GetVisibleItems())
    if (song->Beatmap() == played) return song.get();
  return nullptr;
}

bool Element::NeedsShuffle() const {
  const std::vector<config::BeatmapTemplate*> choices = Event().Data().pickedBeatmaps();
  return std::ranges::any_of(songElements.GetVisibleItems(), [&](const Ref<SongElement>& song) {
    return std::ranges::count(choices, song->Beatmap()) == 0;
  });
}

void Element::SetupForAnimateIn() {
  const int points = PointsOfLastPlay();
  if (points > 0 && FindPlayedSong()) SetupForReturn(points);
  else Refresh();
}

// Keeps the previous songs visible until their points have flown into the season's bar.
void Element::SetupForReturn(int points) {
  const bool othersAreGone = !Event().CanPlayMore() || NeedsShuffle();
  const SongElement* played = FindPlayedSong();
  for (const Ref<SongElement>& song : songElements.GetVisibleItems())
    song->SetupForAnimation(song.get() == played || !othersAreGone, song.get() == played ? points : 0);
  states->SetStateActive("SongCompleteRewardSequence", true);
  states->SetStateActive("CanToggleSongInfo", false);
}

Task<> Element::ShowLastPlay(Ref<SeasonGainElement> seasonGain) {
  const Ref<Element> self = this;
  SongElement* played = FindPlayedSong();
  co_await liveOpsEventsFrontEnd->AnimateSeasonPassXp(
      played ? played->XpSourceRect() : As<RectTransform>(Placement()), seasonGain);
  if (!self) co_return;  // the event has ended
  const bool changes = !Event().CanPlayMore() || NeedsShuffle();
  if (changes) co_await FadeTo(*songs, 0, Motion::kScreenOut.seconds).Wait();
  if (!self) co_return;
  Refresh();
  if (changes) co_await FadeTo(*songs, 1, Motion::kScreenIn.seconds).Wait();
}

// ---- Songs to play

void Element::Refresh() {
  logic::LiveOpsSongShuffleEvent& event = Event();
  const bool complete = !event.CanPlayMore();
  const bool hasSeasonRewards = complete && userSeasons->FindFirstUnclaimedLevel();
  states->SetStateActive("CanPlay", !complete);
  states->SetStateActive("PlayedAll", complete);
  states->SetStateActive("PlayedAll_HasSeasonRewards", hasSeasonRewards);
  states->SetStateActive("SongCompleteRewardSequence", false);
  states->SetStateActive("CanToggleSongInfo", !complete);
  seasonDialogBtn->EnableAlertRooster(hasSeasonRewards);
  countsLeft->SetLoc(
      SwayLang::GetTranslator("shuffle-event-count")
          .Bind("count", event.NumAttemptsDone() + 1)
          .Bind("total", event.NumAttemptsGiven()));
  completedXpAmountLabel->SetText(Concat("+", Lang::Number(event.Data().pointsEarned).ToString()));
  if (complete) userRoostersClient->SetSeen(event.GetCompleteNotSeenRoosterQuery());
  OfferExtraTry();
  SetupSongs();
}

void Element::SetupSongs() {
  logic::LiveOpsSongShuffleEvent& event = Event();
  const bool complete = !event.CanPlayMore();
  std::vector<config::BeatmapTemplate*> beatmaps =
      complete ? event.Data().completedBeatmaps() : event.Data().pickedBeatmaps();
  if (complete && beatmaps.empty()) beatmaps = event.Data().incompleteBeatmaps();
  std::vector<config::BeatmapTemplate*> shown;
  songElements.ResetIndex();
  for (config::BeatmapTemplate* beatmap : beatmaps) {
    if (!beatmap || std::ranges::count(shown, beatmap) > 0) continue;
    SongElement& song = *songElements.GetNext();
    song.Setup(event, *beatmap, songInfo, {this, [this](config::BeatmapTemplate& heard) { PreviewSong(heard); }});
    if (shown.empty()) song.SetFtueUiElementId(kFirstSongFtueId);
    shown.push_back(beatmap);
  }
  songElements.HideRemaining();
  SetCarouselSongs(shown);
}

void Element::OfferExtraTry() {
  const logic::LiveOpsSongShuffleEvent& event = Event();
  videoAdForExtraTry->Offer(
      {.Place = VideoAdInProgressType::SongChoiceEvent,
       .CanWatch = !event.CanPlayMore() && event.CanWatchVideoAd() &&
                   videoAdShowHelper->IsReady(VideoAdInProgressType::SongChoiceEvent),
       .Reward = event.Template().idLabel,
       .ShowAd = {this, [this] { return videoAdShowHelper->ShowVideoAdForSongChoiceEvent(&Event().BaseTemplate()); }},
       .OnWatched = {this, [this](const Ref<logic::Transaction>&) { Refresh(); }}});
}

void Element::SwapSongInfo() {
  using enum SongElement::Info;
  songInfo = songInfo == XpMultiplier ? Score : XpMultiplier;
  swapInfoButton->GetComponent<Face>()->SetText(
      Lang::Tran(songInfo == XpMultiplier ? "shuffle-event-swap" : "season-points"));
  SetupSongs();
}

}  // namespace lumaro
