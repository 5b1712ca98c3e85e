#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/rewards/TransactionSteps.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {

class CurrencyHUD;
class FlyingCurrencies;
class FlyingCurrenciesAnimator;
class PlaySongScreen;
class PlaySongScreenModel;
class SongBestScoreElement;
class TransactionStepRewarderHelper;

// Shows what a song has brought, once, when the player comes home from it. New stars fly to the song's rings and its
// new grade is named. Then the stars fly on to their counter, while every widget presents its own rewards.
// A song that brought nothing takes no time, and a touch hurries all of it.
class SongEndIntro final : public UIElement {
 public:
  void SetupFullAnimationIntro();  // before the screen is seen: the song as it was before the play
  Task<> Play(Ref<PlaySongScreen> screen);
  void OnUpdate() override;

 private:
  struct Medal {
    Ptr<config::Grade> before, after;
    bool isPerfect = false;
  };

  void SortCurrencySteps();
  void FindNewMedal();
  void SetupTotalStarAudio(int totalStars);
  Task<> AnimateStarsToSongElement();
  Task<> ShowNewMedal();
  Task<> RunMedalPercentageUpdater(float duration);
  Task<> ShowAddonRewards(Ref<PlaySongScreen> screen);
  Task<> FlyIntoBar(Ref<CurrencyHUD> bar, CurrencySteps steps, Ref<RectTransform> from);
  int NewStars() const;

  Inject<EventBus> eventBus;
  Inject<FlyingCurrencies> flyingCurrencies;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PlaySongScreenModel> model;
  Inject<TransactionStepRewarderHelper> rewarder;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::CampaignGachaBoxesSystem> boxes;
  Inject<logic::UserTransactions> transactions;

  Ref<SongBestScoreElement> bestScoreElement;
  Ref<RectTransform> starsSource;
  float hurriedSpeed = 3;
  float medalFlightSeconds = 0.8f;  // over which the sound of a new grade rises

  CurrencySteps starSteps, boxCoinSteps, otherCurrencySteps;
  std::optional<Medal> newMedal;
  Ref<FlyingCurrenciesAnimator> starsInFlight;
  bool isPlaying = false;

 public:
  using Authored = Fields<Component, &SongEndIntro::bestScoreElement, &SongEndIntro::starsSource,
                          &SongEndIntro::hurriedSpeed, &SongEndIntro::medalFlightSeconds>;
};

}  // namespace lumaro
