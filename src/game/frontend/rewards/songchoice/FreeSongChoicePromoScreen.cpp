#include "game/frontend/rewards/songchoice/FreeSongChoicePromoScreen.h"

#include "game/app/events/GKIDLoginChangedEvent.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/promos/Promos.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/utilities/Queries.h"
#include "model/vantor.commands/shop.h"

namespace lumaro {

using Song = Ptr<config::BeatmapTemplate>;

static constexpr float kAfterRewardSeconds = 1.5f;

void FreeSongChoicePromoScreen::Setup(const config::FreeSongChoicePromoTemplate& promo, Choice onClosed) {
  SetDestroyOnTransitionOut(true);
  closed = std::move(onClosed);
  choices->Previewed.Add(
      {this, [this](Song song) {
         appAnalytics->TrackEvent(choices->EventAbout("app.view", *song).Add("app_funnel_page", "preview_promo_song"));
       }});
  choices->Confirmed.Add({this, [this](Song song) {
                            if (!CanClose()) return;
                            selectedBeatmap = song;
                            Close();
                          }});
  const auto songs = promos->SongsToGive(promo);
  choices->Setup({songs.begin(), songs.end()}, /*showDifficulty=*/false);
}

void FreeSongChoicePromoScreen::OnTransitionOutComplete() {
  UIDialog::OnTransitionOutComplete();
  closed(selectedBeatmap);
}

void FreeSongChoicePromos::OnInjected() {
  popups->Add(HomePopup::FreeSongChoice, {this, &FreeSongChoicePromos::TriggerAnyFreeSongChoicePromos});
  gkidLoginChanged->Add(this, &FreeSongChoicePromos::OnGKIDLoginChanged);
}

// After signing in, a gift can be available. If another tab is open, the home screen opens, which then offers the gift.
void FreeSongChoicePromos::OnGKIDLoginChanged(const GKIDLoginChangedEvent& event) {
  const bool isLoading = loadingScreen->Showing(), isAtHome = mainMenu->SongFlowActive();
  Logger::LogCh("UI", Concat("PlaySongScreen got GKIDLoginChangedEvent, logged in:", event.loggedIn,
                             ", screen state:", isAtHome ? "Active" : "Inactive", ", showing loading:", isLoading));
  if (!event.loggedIn || isLoading) return;
  if (isAtHome) {
    Logger::LogCh("UI", "PlaySongScreen is active, trying to show any free song promos.");
    TriggerAnyFreeSongChoicePromos({});
  } else {
    Logger::LogCh("UI", "PlaySongScreen is NOT active, switching to main tab.");
    coroutineRunner->StartCoroutine(mainMenu->StartPlaySongFlow());
  }
}

bool FreeSongChoicePromos::TriggerAnyFreeSongChoicePromos(Callback<> onComplete) {
  config::FreeSongChoicePromoTemplate* promo = promos->FindNextEligiblePromoToClaim();
  if (!promo || !promo->dialog() || !offered.insert(promo->id).second) return false;
  coroutineRunner->StartCoroutine(Offer(promo, std::move(onComplete)));
  return true;
}

bool FreeSongChoicePromos::TriggerFreeSongChoicePromo(
    config::FreeSongChoicePromoTemplate* promo, Callback<> onComplete) {
  if (!promo || !promo->dialog() || !promos->IsPromoSongsEligible(*promo)) return false;
  coroutineRunner->StartCoroutine(Offer(promo, std::move(onComplete)));
  return true;
}

Task<> FreeSongChoicePromos::Offer(Ptr<config::FreeSongChoicePromoTemplate> promo, Callback<> onComplete) {
  Completion<Song> chosen;
  if (const auto screen =
          co_await engineFactory->InstantiateOnDialogLayer<FreeSongChoicePromoScreen>(promo->dialog())) {
    screen->Setup(*promo, {this, [chosen](Song song) mutable { chosen.Set(song); }});
    screen->Enter();
  } else {
    chosen.Set(nullptr);
  }
  const Song song = co_await chosen;
  // While the player listened, a purchase can have brought this song, for example because the parents have allowed it.
  // The server's next answer can bring it, too. The player is then offered the other songs after the next start.
  co_await client->Answered();
  if (song && logic::Contains(promos->SongsToGive(*promo), song.get()) && promos->IsPromoRequirementsMet(*promo)) {
    auto claim = New<vantor::commands::ClaimFreeSongChoicePromo_VexorAudit>(promo->Root());
    claim->set_template(promo.get());
    claim->set_beatmapChoice(song.get());
    const Ref<logic::Transaction> won = co_await client->ExecuteInTurn<logic::Transaction>(claim);
    co_await genericRewardProcess->ShowRewardsProcess({.Transaction = won});
    const InteractionLock lock(*eventBus, "FreeSongChoicePromoScreen");
    co_await Wait(kAfterRewardSeconds);
  }
  playSong->RestoreCurrentSong();  // other songs were played, and the background has their colours
  if (onComplete) onComplete();
}

}  // namespace lumaro
