#pragma once
#include "game/config/Config.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

struct PopupTextExtensions {
  // Tells the player that they cannot afford energy. Content without that text shows nothing, and calls back at once.
  static void ShowCannotAffordEnergyPopupText(EventBus& eventBus, const Callback<>& onAcknowledged) {
    constexpr std::uint32_t kCannotAffordEnergy = 15;
    if (const config::PopupText* text = Config::GameConfig().GetPopupTextById(kCannotAffordEnergy))
      eventBus.Fire(ShowPopupEvent{nullptr, text->TitleLoc(), text->DescriptionLoc(), onAcknowledged});
    else if (onAcknowledged) onAcknowledged();
  }
};

}  // namespace lumaro
