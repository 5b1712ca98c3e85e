#pragma once
#include "game/frontend/rewards/songchoice/SongChoiceList.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class UserFreeSongChoicePromos;
}

namespace lumaro {

class EngineFactory;
struct GKIDLoginChangedEvent;
class GenericRewardProcess;
class LoadingScreenController;
class MainMenuController;
class PlaySongScreenController;
class PostTransitionPopups;
class VantorAppAnalytics;

// A gift: the player chooses one of several songs. Each instance is used once.
class FreeSongChoicePromoScreen final : public UIDialog {
 public:
  using Choice = Callback<Ptr<config::BeatmapTemplate>>;
  // null: the player wants to choose later.
  void Setup(const config::FreeSongChoicePromoTemplate& promo, Choice onClosed);
  BackKey OnBackKey() override { return backButtonCloses ? UIDialog::OnBackKey() : BackKey::Stays; }

 protected:
  void OnTransitionOutComplete() override;

 private:
  Inject<VantorAppAnalytics> appAnalytics;
  Inject<logic::UserFreeSongChoicePromos> promos;
  Ref<SongChoiceList> choices;
  bool backButtonCloses = true;
  Choice closed;
  Ptr<config::BeatmapTemplate> selectedBeatmap;

 public:
  using Authored = Fields<UIDialog, &FreeSongChoicePromoScreen::choices, &FreeSongChoicePromoScreen::backButtonCloses>;
};

// Offers these gifts on the home screen. If the player closes the offer, it comes again after the next start of the
// game.
class FreeSongChoicePromos final : public Object {
 public:
  bool TriggerAnyFreeSongChoicePromos(Callback<> onComplete);  // false: there is no gift now
  // Offers one certain promo. Returns false if the player cannot get its songs, or if it has no dialog.
  bool TriggerFreeSongChoicePromo(config::FreeSongChoicePromoTemplate* promo, Callback<> onComplete);
  void OnInjected() override;

 private:
  void OnGKIDLoginChanged(const GKIDLoginChangedEvent& event);
  Task<> Offer(Ptr<config::FreeSongChoicePromoTemplate> promo, Callback<> onComplete);

  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<GenericRewardProcess> genericRewardProcess;
  Inject<Signal<GKIDLoginChangedEvent>> gkidLoginChanged;
  Inject<LoadingScreenController> loadingScreen;
  Inject<MainMenuController> mainMenu;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PlaySongScreenController> playSong;
  Inject<PostTransitionPopups> popups;
  Inject<logic::UserFreeSongChoicePromos> promos;
  Inject<logic::VexorLegacyClient> client;
  std::unordered_set<std::uint32_t> offered;
};

}  // namespace lumaro
