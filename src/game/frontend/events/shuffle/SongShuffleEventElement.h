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
class SwayText;
class UserRoostersClient;
class VideoAdShowHelper;

// The card of a song shuffle event in the events tab. It shows the songs to choose from. When all plays are used, it
// shows the played songs and the points they gave. When the player returns from a song, its points fly into the
// season's bar before new songs appear. States: "CanPlay", "PlayedAll", "PlayedAll_HasSeasonRewards",
// "SongCompleteRewardSequence", "CanToggleSongInfo".
class SongShuffleEventElement final : public EventElement {
 public:
  void SetupForAnimateIn() override;
  Task<> ShowLastPlay(Ref<SeasonGainElement> seasonGain) override;
  void OnInjected() override;

 private:
  logic::LiveOpsSongShuffleEvent& Event() const;
  int PointsOfLastPlay() const;
  SongShuffleEventSongElement* FindPlayedSong() const;  // null if it is no longer listed
  bool NeedsShuffle() const;                            // new songs have been drawn
  void SetupForReturn(int points);
  void Refresh();
  void SetupSongs();
  void OfferExtraTry();
  void SwapSongInfo();

  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<UserRoostersClient> userRoostersClient;
  Inject<VideoAdShowHelper> videoAdShowHelper;
  Inject<logic::UserSeasons> userSeasons;
  Inject<logic::UserTransactions> userTransactions;
  Ref<SongShuffleEventSongElement> songElementPrefab;
  Ref<CanvasGroup> songs;  // fade out and in when the songs change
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
