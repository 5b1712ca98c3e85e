#pragma once
#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"

namespace lumaro {

class BadgeElement;
class DeluxeBeatmapsClient;
class SwayText;

// Says at which venue deluxe beatmaps become available, with the badge of that venue.
class DeluxeModeFeatureUnlocksElement final : public UIElement {
 public:
  void Setup();
  void OnStarted() override;

 private:
  Inject<DeluxeBeatmapsClient> deluxeTexts;
  Inject<config::GameConfig> gameConfig;

  Ref<SwayText> unlocksInformation;
  Ref<BadgeElement> unlocksAtBadge;
  bool autoSetup = true;

 public:
  using Self = DeluxeModeFeatureUnlocksElement;
  using Authored = Fields<UIElement, &Self::unlocksInformation, &Self::unlocksAtBadge, &Self::autoSetup>;
};

}  // namespace lumaro
