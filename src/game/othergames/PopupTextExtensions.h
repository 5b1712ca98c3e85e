#pragma once
#include "game/config/Config.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

struct PopupTextExtensions {
  // Shows a popup which says that the player cannot afford energy. If the content has no text for it, this only calls
  // onAcknowledged.
  static void ShowCannotAffordEnergyPopupText(EventBus& eventBus, const Callback<>& onAcknowledged) {
    constexpr std::uint32_t kCannotAffordEnergy = 15;
    if (const config::PopupText* text = Config::GameConfig().GetPopupTextById(kCannotAffordEnergy))
      eventBus.Fire(ShowPopupEvent{nullptr, text->TitleLoc(), text->DescriptionLoc(), onAcknowledged});
    else if (onAcknowledged) onAcknowledged();
  }
};

}  // namespace lumaro
