#pragma once
#include "data/Ptr.h"
#include "game/devtools/autorunner/GameAutoRunner.h"
#include "logic/Systems.h"
#include "model/config/boxes.fwd.h"
#include "model/config/shop.fwd.h"

namespace lumaro {

// The base of runners that open boxes: it starts and skips countdowns, opens boxes and collects their content. Each
// step has the same price as for a player. The runner first gives the player the money.
class GachaAutoRunner : public GameAutoRunner {
 protected:
  using Slot = Ptr<config::CampaignGachaBoxSlotTemplate>;

  // Starts the countdown of the first box, and opens that box last.
  Task<> OpenAllBoxes();
  Task<> OpenCampaignBoxAnyWayPossible(Slot slotTemplate);
  Task<> StartCampaignBoxCountdown(Slot slotTemplate);
  Task<> ForceCampaignGachaBoxOpen(Slot slotTemplate);
  Task<> SkipCampaignGachaBoxCountdown(Slot slotTemplate);
  Task<> OpenClaimableCampaignGachaBox(Slot slotTemplate);
  Task<> WaitForAllCampaignBoxDialogsToClose();
  static void GiveCurrency(const config::CurrencyDefinition* currency, int amount);

  // Touches the controls of all screens that the game shows, until isReached returns true. Where there is a choice, it
  // takes the first option. Times are in seconds; the pauses do not count against the patience.
  static Task<> GoOnUntil(std::function<bool()> isReached, std::string whatFor, float patience,
                          float pauseBeforeTouch = 0);
  static std::string OpenScreens();  // their classes, for error messages
  static bool IsHome();              // true when nothing covers the home screen

  // How long people can look at a box, in seconds: before each touch, and when the box has closed.
  struct Watching {
    float atEachStep = 0, afterBox = 0;
  };
  Watching watching;

 private:
  // The game does not open a box when the player owns every song that it can hold. It shows a popup instead.
  static bool HasSongToGive(const config::CampaignGachaBoxSlotTemplate& slot);
  template <class Dialog> Task<> Confirm();
  Task<> WatchOpening();
};

}  // namespace lumaro
