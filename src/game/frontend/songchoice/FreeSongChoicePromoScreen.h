#pragma once
#include "game/frontend/songchoice/SongChoiceList.h"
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

// A present: one of a few songs, as the player likes. Used once.
class FreeSongChoicePromoScreen final : public UIDialog {
 public:
  using Choice = Callback<Ptr<config::BeatmapTemplate>>;
  void Setup(const config::FreeSongChoicePromoTemplate& promo, Choice onClosed);  // none: the player has put it off
  BackKey OnBackKey() override { return backButtonCloses ? UIDialog::OnBackKey() : BackKey::Stays; }

 protected:
  void OnTransitionOutComplete() override;

 private:
  Inject<VantorAppAnalytics> appAnalytics;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Ref<SongChoiceList> choices;
  bool backButtonCloses = true;
  Choice closed;
  Ptr<config::BeatmapTemplate> selectedBeatmap;

 public:
  using Authored = Fields<UIDialog, &FreeSongChoicePromoScreen::choices, &FreeSongChoicePromoScreen::backButtonCloses>;
};

// Offers such presents at home. One that is put off comes again the next time that the game is started.
class FreeSongChoicePromos final : public Object {
 public:
  bool TriggerAnyFreeSongChoicePromos(Callback<> onComplete);  // false: none is due
  // The same for one promo. False when its songs are not for this player, or when it has no dialog.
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
