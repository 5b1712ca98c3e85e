/*
 * Polls the setting and, while it asks for boxes, gives each SwayText that it finds an outline
 * component, then refreshes all outlines.
 */
#include "game/devtools/console/setup/TextOutlines.h"

#include "core/time/FrameClock.h"
#include "engine/assets/SceneManager.h"
#include "game/config/DeveloperSettings.h"
#include "game/text/SwayText.h"
#include "game/text/SwayTextDebugOutlineComponent.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

void TextOutlines::Update() {
  constexpr double kPause = 0.5;  // seconds; screens open and texts change meanwhile
  const bool isWanted =
      settings->DebugSettings_LocShowTextBoxes.Value() != DeveloperSettings::LocShowBoxSetting::DontShow;
  const double now = FrameClock::Current().RealtimeSinceStartup();
  // After the setting is switched off, isOn is still true until the next look. That last pass adds
  // nothing but refreshes the outlines once more.
  if ((!isWanted && !isOn) || now < nextLook) return;
  nextLook = now + kPause;
  isOn = isWanted;
  if (isOn)
    for (const SwayText* text : FindComponents<SwayText>())
      engineFactory->AddComponentIfMissing<SwayTextDebugOutlineComponent>(text->Owner().get());
  for (auto* outline : FindComponents<SwayTextDebugOutlineComponent>()) outline->Refresh();
}

}  // namespace lumaro
