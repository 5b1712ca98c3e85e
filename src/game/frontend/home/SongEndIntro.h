#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/config/game.fwd.h"
#include "model/config/scoring.fwd.h"

namespace lumaro {

class CurrencyHUD;
class FlowMotion;
class FlyingCurrencies;
class FlyingCurrenciesAnimator;
class PlaySongScreen;
class PlaySongScreenModel;
class SongBestScoreElement;
class TransactionStepRewarderHelper;

// Presents what a song has given, once, when the player returns to the home screen. New stars fly to the light of the
// song's grade, and it shows the new grade. Then the stars fly to their counter, while every addon presents its own
// rewards. Everything else on the screen comes in after them. Without rewards it ends at once. A touch makes the
// animation faster.
class SongEndIntro final : public UIElement {
 public:
  void SetupFullAnimationIntro();  // call it before the screen is visible: shows the song's result before the play
  Task<> Play(Ref<PlaySongScreen> screen);
  void OnUpdate() override;
  void OnDisabled() override;  // shows what still waits, if the intro was cut short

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
  Ref<FlowMotion> animateEverythingElseIn;  // everything that receives no rewards; can be null
  float hurriedSpeed = 3;
  float medalFlightSeconds = 0.8f;  // the pitch of a new grade's sound rises over this time

  CurrencySteps starSteps, boxCoinSteps, otherCurrencySteps;
  std::optional<Medal> newMedal;
  Ref<FlyingCurrenciesAnimator> starsInFlight;
  bool isPlaying = false, othersWait = false;

 public:
  using Authored =
      Fields<Component, &SongEndIntro::bestScoreElement, &SongEndIntro::starsSource,
             &SongEndIntro::animateEverythingElseIn, &SongEndIntro::hurriedSpeed, &SongEndIntro::medalFlightSeconds>;
};

}  // namespace lumaro
