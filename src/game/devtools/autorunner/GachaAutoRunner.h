#pragma once
#include "data/Ptr.h"
#include "game/devtools/autorunner/GameAutoRunner.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {

// What runners do with the boxes in the player's slots: count down, skip, open, and take what comes out. Each step
// costs what it costs a player; the runner gives itself the money before.
class GachaAutoRunner : public GameAutoRunner {
 protected:
  using Slot = Ptr<config::CampaignGachaBoxSlotTemplate>;

  // The first box is opened last, while its countdown runs beside the others.
  Task<> OpenAllBoxes();
  Task<> OpenCampaignBoxAnyWayPossible(Slot slotTemplate);
  Task<> StartCampaignBoxCountdown(Slot slotTemplate);
  Task<> ForceCampaignGachaBoxOpen(Slot slotTemplate);
  Task<> SkipCampaignGachaBoxCountdown(Slot slotTemplate);
  Task<> OpenClaimableCampaignGachaBox(Slot slotTemplate);
  Task<> WaitForAllCampaignBoxDialogsToClose();
  static void GiveCurrency(const config::CurrencyDefinition* currency, int amount);

  // Goes through whatever the game shows, and takes the first of what it offers, until the test holds.
  static Task<> GoOnUntil(std::function<bool()> isReached, std::string whatFor, float patience);
  static std::string OpenScreens();  // their classes, for messages
  static bool IsHome();              // nothing covers the home screen

 private:
  template <class Dialog> Task<> Confirm();
  Task<> WatchOpening();
};

}  // namespace lumaro
