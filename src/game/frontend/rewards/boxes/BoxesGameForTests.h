#pragma once
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "logic/campaign/boxes/UserCampaignGachaBoxSlots.h"

namespace lumaro {

// Starts the complete game. The tests can fill box slots and let the countdowns pass.
class BoxesTest : public RewardsTest {
 protected:
  using CheatType = vantor::commands::CheatType;

  std::vector<SceneObject*> SlotObjects() {
    std::vector<SceneObject*> slots;
    for (Transform* slot : FindAll("Boxes/Slots")[0]->Transform()->Children())
      if (slot->Owner()->ActiveSelf()) slots.push_back(slot->Owner().get());
    return slots;
  }
  std::string Slot(int index) { return Read(*SlotObjects()[index]); }
  // What an empty slot shows after these coins.
  std::string Filled(int coins) {
    return Concat(coins, "/", Ask<logic::UserCampaignGachaBoxSlots>().GetAmountToStartCountdown());
  }
  void TapSlot(int index) { Tap(*SlotObjects()[index]); }
  void PutIntoSlot(int index, std::string_view box) {
    Cheat(CheatType::ForceGachaBox, index, static_cast<int>(Row(Content().GachaBoxTemplates, box)->id));
    Wait(0.1f);
  }
  void StartSlot(int index) {
    TapSlot(index);
    Tap("Buttons/Confirm");
  }
  void PassMinutes(int minutes) {
    Cheat(CheatType::SkipTime, 0, minutes);
    Wait(0.2f);
  }
  // Gives enough stars for the second venue, with grades that earn no deluxe chart.
  void OpenDeluxeCharts() {
    for (const char* song : {"kites", "moths", "volcano", "ferry"}) {
      Own(song);
      Reach(song, /*gradeRank=*/3);
    }
  }
  void GiveGems(int amount) { Present({.Transaction = Give({Money("gems", amount)})}, 3); }

  void FinishTheSongAndComeHome() {
    PlayTheSong();
    TapWhenItComes("Button_Continue", 2);
    if (CanTap("Button_Continue")) Tap("Button_Continue", 2);
    Until([this] { return CanTap("Home") || Shown<PlaySongScreen>(); });
    if (CanTap("Home")) Tap("Home");
    ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>(); }));
    Wait(1);
  }
  // Taps the first button that is offered, again and again, until the home screen is free. Returns the names of the
  // tapped buttons.
  std::string GoThroughWhatIsShown() {
    std::string tapped;
    for (int round = 0; round < 100; ++round) {
      Wait(0.5f);
      if (Unseen().empty() && CanTap("Page/Play")) return tapped;
      for (const char* button : {"Fan/Song", "Songs/Keep", "Options/Option", "Page/Continue"}) {
        if (!CanTap(button)) continue;
        Wait(0.6f);  // waits until the animation has ended
        Tap(button, 0.5f);
        tapped += Concat(tapped.empty() ? "" : ", ", button);
      }
    }
    ADD_FAILURE() << "The home screen did not appear. Unseen: " << Unseen();
    return tapped;
  }
};

}  // namespace lumaro
