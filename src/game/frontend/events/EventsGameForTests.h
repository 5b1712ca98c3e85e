#pragma once
#include "core/time/TimeSpan.h"
#include "engine/app/ScriptedServices.h"
#include "engine/scene/RectTransform.h"
#include "engine/tween/Tweens.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/robot/GameForTests.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/boxes.h"
#include "model/config/events.h"
#include "model/config/features.h"
#include "model/config/game.h"
#include "model/config/shop.h"
#include "model/config/songs.h"
#include "model/liveopseventconfig.h"
#include "model/vantor.commands/cheats.h"
#include "model/vantor.commands/seasons.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro {

// Starts the complete game on the first day of two weeks of events. The player has already finished the song that
// unlocks events.
class EventsTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    Reach("kites", 1);
    Tap("Tabs/Events", 2);
    Tap("Tabs/Play", 2);
  }
  std::vector<std::string> Options() const override {
    std::vector<std::string> words = GameTest::Options();
    std::ranges::replace(words, std::string(kDate), std::string("2026-12-07"));
    return words;
  }

  DateTime Now() { return Ask<logic::VantorTime>().Timestamp(); }
  void SkipTo(DateTime time) {  // can be up to a minute later
    Cheat(vantor::commands::CheatType::SkipTime, 0, int((time - Now()).WholeMilliseconds() / 60'000) + 1);
    Wait(2);
  }

  // Most events run only during a season.
  void EnterSeason() {
    if (Ask<logic::UserSeasons>().ShouldChangeSeasonNow())
      Ask<logic::VexorLegacyClient>().Execute(
          New<vantor::commands::Season_UpdateSeason_VexorAudit>(Ask<config::GameConfig>().Root()));
  }

  void ScrollTo(std::string_view card) {  // scrolls the events tab until this card is at the top
    auto* place = FindAll(Concat("Running/", card)).at(0)->GetComponent<RectTransform>();
    auto* rows = As<RectTransform>(place->Parent()->Parent());
    const float top = -place->AnchoredPosition().y - place->Rect().height * (1 - place->Pivot().y);
    rows->SetAnchoredPosition({0, top});
    Wait(1);
  }

  // The game shows ads only to players who have played several songs.
  void KnowTheGame() { Cheat(vantor::commands::CheatType::SetBeatmapPlayCount, Beatmap("kites")->id, 5); }
  static ScriptedAds& Ads() { return dynamic_cast<ScriptedAds&>(*PlatformServices::Current().ads); }

  void FillBoxSlots() {
    for (const config::GachaBoxTemplate& box : Ask<config::GameConfig>().GachaBoxTemplates)
      if (box.idLabel == "cards")
        for (int slot : {0, 1, 2}) Cheat(vantor::commands::CheatType::ForceGachaBox, slot, int(box.id));
  }

  template <class TEvent> TEvent& Running() {
    return *Ref<TEvent>(Ask<logic::UserLiveOpsEvents>().FindAnyTyped<TEvent>());
  }

  static testing::AssertionResult Says(std::string_view pathEnd, std::string_view words) {
    const std::string all = Read(pathEnd);
    return testing::AssertionResult(all.find(words) != std::string::npos) << all;
  }

  config::CurrencyDefinition& Money(std::string_view label) {
    for (config::CurrencyDefinition& currency : Ask<config::GameConfig>().Currencies)
      if (currency.idLabel == label) return currency;
    throw Error(Concat("There is no currency '", label, "'"));
  }
  int Owned(std::string_view currency) { return Ask<logic::UserCurrencies>().GetActualValue(&Money(currency)); }
  void Give(std::string_view currency, int amount) {
    Cheat(vantor::commands::CheatType::Currency, Money(currency).id, amount);
    auto& transactions = Ask<logic::UserTransactions>();
    if (transactions.HasUnseenTransactions())
      Ask<TransactionStepRewarderHelper>().SendAllTransactionStepsSeenAudit(
          transactions.UnSeenTransactions().back().get());
  }

  // Plays the started song without a mistake and waits for its results screen.
  void PlayToResults(std::string_view picture) {
    ASSERT_TRUE(Until([] { return SongThatPlays() != nullptr; }));
    const Ref<ScriptedFinger> finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
    finger->PlaySong({});
    Until([this] { return Ask<RhythmGameTotaliserEventTilesSystem>().Points > 0; }, 60);
    Wait(0.1f);
    Picture(Concat(picture, "-song"));
    ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }, 300));
    finger->Forget();
    Picture(Concat(picture, "-results"));
  }
};

}  // namespace lumaro
