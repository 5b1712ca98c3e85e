#pragma once
#include "game/app/events/FtueTriggerEvent.h"

namespace lumaro {

namespace logic {
class Requirements;
class UserFtueFlags;
}  // namespace logic
class FtueUiElement;

// Knows which widgets are still hidden or locked for new players. It refreshes them whenever the player makes progress.
class FtueUiElements final : public Object {
 public:
  bool Enabled = true;

  // Returns null if the widget has no requirement, or if the player has skipped the tutorial.
  config::FtueUiElementTemplate* FindAssociatedElementTemplate(const std::string& elementId) const;
  bool CanShowElementId(const std::string& elementId, bool defaultShows) const;

  void RegisterElement(FtueUiElement* element);
  void UnregisterElement(FtueUiElement* element);
  FtueUiElement* FindLastActiveElementById(std::string_view id) const;
  void RefreshAllElements();

  void OnInjected() override;

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::Requirements> requirements;
  Inject<logic::UserFtueFlags> flags;
  Inject<Signal<FtueStateInvalidatedEvent>> invalidated;
  OrderedMap<std::string, Ptr<config::FtueUiElementTemplate>> templatesByElementId;
  std::vector<Ref<FtueUiElement>> activeElements;
};

}  // namespace lumaro
