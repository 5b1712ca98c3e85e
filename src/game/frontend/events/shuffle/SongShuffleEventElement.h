#pragma once
#include "game/frontend/events/EventElement.h"
#include "game/frontend/events/shuffle/SongShuffleEventSongElement.h"
#include "game/ui/lists/LocalPrefabPool.h"

namespace lumaro {

namespace logic {
class LiveOpsSongShuffleEvent;
class UserSeasons;
class UserTransactions;
}  // namespace logic
class EngineFactory;
class Face;
class FlowMultiToggle;
class LiveOpsEventsFrontEnd;
class RewardedAdButton;
class SeasonsAtHome;
class SwayText;
class UserRoostersClient;
class VideoAdShowHelper;

// The daily shuffle's card in the events tab: the songs to choose from; when all plays are used, those that were played
// and what they have brought. Who returns from a song sees its points fly off before the next songs are drawn.
// States: "CanPlay", "PlayedAll", "PlayedAll_HasSeasonRewards", "SongCompleteRewardSequence", "CanToggleSongInfo".
class SongShuffleEventElement final : public EventElement {
 public:
  void SetupForAnimateIn() override;
  Task<> ShowLastPlay(Ref<SeasonGainElement> seasonGain) override;
  void OnInjected() override;

 private:
  logic::LiveOpsSongShuffleEvent& Event() const;
  int PointsOfLastPlay() const;
  SongShuffleEventSongElement* FindPlayedSong() const;  // among the songs that are still shown
  bool NeedsShuffle() const;                            // others have been drawn since
  void SetupForReturn(int points);
  void Refresh();
  void SetupSongs();
  void OfferExtraTry();
  void SwapSongInfo();
  Task<> OpenSeasonDialog();

  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<SeasonsAtHome> seasonsAtHome;
  Inject<UserRoostersClient> userRoostersClient;
  Inject<VideoAdShowHelper> videoAdShowHelper;
  Inject<logic::UserSeasons> userSeasons;
  Inject<logic::UserTransactions> userTransactions;
  Ref<SongShuffleEventSongElement> songElementPrefab;
  Ref<CanvasGroup> songs;  // fade while others are drawn
  Ref<SwayText> countsLeft;
  Ref<Face> completedXpAmountLabel;
  Ref<FlowMultiToggle> states;
  Ref<UIButton> swapInfoButton, seasonDialogBtn;
  Ref<RewardedAdButton> videoAdForExtraTry;
  LocalPrefabPool<SongShuffleEventSongElement> songElements;
  SongShuffleEventSongElement::Info songInfo = SongShuffleEventSongElement::Info::XpMultiplier;

 public:
  using Self = SongShuffleEventElement;
  using Authored =
      Fields<EventElement, &Self::songElementPrefab, &Self::songs, &Self::countsLeft, &Self::completedXpAmountLabel,
             &Self::states, &Self::swapInfoButton, &Self::seasonDialogBtn, &Self::videoAdForExtraTry>;
};

}  // namespace lumaro
